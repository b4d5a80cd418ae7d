#pragma once

#include "drawing/holders.h"
#include "phonedlg/messaging/chat/CBalloon.h"
#include "phonedlg/messaging/chat/CBalloonButton.h"
#include "phonedlg/messaging/chat/CChatMsgAry.h"
#include "platform/window/CWnd.h"

#include <deque>
#include <optional>

using Conversation = std::deque<CChatMsgAry>;  // the oldest message first

// Shows a conversation as bubbles, the newest at the bottom. Its window tells it what has changed. Takes the place of a dialog's
// item.
class CBalloonControl : public CWnd {
public:
    using Open = std::function<void(const CChatMsgAry& message, std::size_t picture)>;
    using Fetch = std::function<void(std::size_t message)>;  // the rest of a message that is in sight
    CBalloonControl(const Conversation& conversation, Open open, Fetch fetch)
        : m_conversation(conversation), m_open(std::move(open)), m_fetch(std::move(fetch)) {}

    void ShowIn(int item, CWnd& window);
    void Restart();                    // it is another conversation
    void AddOlder(std::size_t count);  // messages before the others; what the user reads stays where it is
    void AddNewest();                  // one, which comes into sight
    void Change(std::size_t message);

protected:
    const MessageTable& Messages() const override;

private:
    struct Item {
        CBalloon balloon;
        std::vector<CBalloonButton> pictures;
        int height = 0;
    };
    struct PictureAt {
        std::size_t message, picture;
        bool operator==(const PictureAt&) const = default;
    };

    void OnPaint();
    void OnVScroll(int code, int place);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    LRESULT OnGetDlgCode() { return DLGC_WANTARROWS; }
    void OnKeyDown(UINT key);
    void OnFocus() { Invalidate(); }
    void OnMouseMove(UINT, CPoint point);
    void OnMouseLeave();
    void OnLButtonDown(UINT, CPoint point);
    void OnLButtonUp(UINT, CPoint point);

    Item Measured(CDC& dc, const CChatMsgAry& message) const;
    void DrawItem(CDC& dc, std::size_t message, int top) const;
    int LeftOf(const CChatMsgAry& message, int width) const;
    std::optional<PictureAt> PictureUnder(CPoint point) const;
    int Height() const;
    int FarthestOffset() const { return std::max(0, m_height - Height()); }
    void ScrollTo(int offset);
    void ShowBar();

    const Conversation& m_conversation;
    const Open m_open;
    const Fetch m_fetch;
    SharedFont m_font;
    std::deque<Item> m_items;        // as the conversation
    int m_height = 0, m_offset = 0;  // of all bubbles; how far they are scrolled up
    std::optional<PictureAt> m_hovered, m_pressed;
};
