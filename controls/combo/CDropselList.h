/*
 * A popup list of combo items. The owner hands it the item vector and the number of visible rows,
 * and Open takes the font, the width and the item that starts out current. Keys, the wheel and the
 * messages in Table() then come in as events.
 */
#pragma once

#include "controls/combo/CDropPopup.h"
#include "controls/combo/ComboItem.h"
#include "platform/controls/CToolTipCtrl.h"

class CDC;
class CFont;

// The items of a combo, one of them marked.
class CDropselList : public CDropPopup {
public:
    CDropselList(CWnd& control, const std::vector<ComboItem>& items, int visibleRows);
    BOOL Open(CFont* font, int width, int current);

    bool OnKey(UINT key) override;
    void OnWheel(int delta) override;
    BOOL PreTranslateMessage(MSG* message) override;

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    int Count() const { return static_cast<int>(m_items.size()); }
    int LineHeight() const;
    int HitItem(CPoint point) const;
    void Mark(int item);
    void ScrollTo(int top);
    void ChooseOrClose(int item);

    void OnPaint();
    void DrawRow(CDC& dc, int row) const;
    void OnMouseMove(UINT keys, CPoint point);
    void OnLButtonDown(UINT keys, CPoint point);
    void OnVScroll(WPARAM how, LPARAM);

    // A reference, not a copy: the vector must outlive this list, and Count() follows whatever
    // size it has at the moment.
    const std::vector<ComboItem>& m_items;
    const int m_visibleRows;
    CFont* m_font = nullptr;
    int m_itemHeight = 0;
    int m_top = 0;
    int m_marked = -1;
    CToolTipCtrl m_tip;
};
