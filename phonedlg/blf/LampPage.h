#pragma once

#include "drawing/CMyImgBtn.h"
#include "phonedlg/blf/panellayout.h"
#include "platform/controls/CToolTipCtrl.h"
#include "platform/window/CWnd.h"

#include <functional>
#include <initializer_list>
#include <vector>

// A page of the busy-lamp panel: pictures with names below them, which the user clicks. What a click takes (one, two, or one and a
// menu) is an option of the panel.
class LampPage : public CWnd {
public:
    enum class Kind { Lines, SpeedDial };

    void Open(CWnd& panel, const PanelLayout& layout);
    void Place(const PanelLayout& layout);
    virtual void Refresh() = 0;  // asks the server for all that it shows

    int UsedPlaces() const;  // up to the last one that has something to show
    std::function<void()> onLoaded;

    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

protected:
    static constexpr int none = -1;

    LampPage(Kind kind, PanelShape shape, int places);

    int Count() const { return static_cast<int>(m_places.size()); }
    PanelShape Shape() const { return m_shape; }
    void Show(int index, const CMyImgSet& pictures, bool isEnabled = true);
    void Name(int index, const CString& name, const CString& tip);
    virtual void Click(int index) = 0;
    // The first one, or where clicks open a menu the one that the user takes from it, or none.
    int Choose(std::initializer_list<const char*> deeds);

    const MessageTable& Messages() const override { return Table(); }

private:
    struct Lamp {
        CMyImgBtn picture;
        CRect below;  // the name's place
        CString name, tip;
    };

    void PlaceLamps();
    void OnScroll(int code, int);
    LRESULT OnWheel(WPARAM turned, LPARAM);
    void ScrollTo(int hidden);
    void OnPaint();
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnMouseMove(UINT keys, CPoint point);
    void OnMouseLeave();
    void OnPress(UINT keys, CPoint point);
    void OnDoubleClick(UINT keys, CPoint point);
    int At(CPoint point) const;
    void Hover(int index);
    void Redraw(int index);

    const Kind m_kind;
    const PanelShape m_shape;
    std::vector<Lamp> m_places;
    PanelLayout m_layout;
    int m_hidden = 0;  // pixels of the page that are scrolled out at its left
    SharedFont m_font;
    CToolTipCtrl m_tips;
    int m_hovered = none;
};
