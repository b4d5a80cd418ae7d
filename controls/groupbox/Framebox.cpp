#include "controls/groupbox/Framebox.h"

#include "common/palette.h"
#include "controls/shared/CESControlBase.h"

namespace {

constexpr COLORREF lineColour = palette::line, backColour = RGB(255, 255, 255), textColour = palette::ink;
constexpr int captionLeft = 8, captionGap = 4;

class Group : public CWnd, public CESControlBase {
public:
    explicit Group(CWnd* owner) : CESControlBase(owner) {}
    ~Group() override { DestroyWindow(); }

    CString caption;

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable()
                                              .On(WM_ERASEBKGND, &Group::OnEraseBackground)
                                              .On(WM_PAINT, &Group::OnPaint)
                                              .On(WM_NCHITTEST, &Group::OnNcHitTest);
        return table;
    }

private:
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    LRESULT OnNcHitTest(CPoint) { return HTTRANSPARENT; }  // what is framed gets the mouse

    void OnPaint() {
        CPaintDC dc(this);
        CRect frame = GetClientRect();
        dc.FillSolidRect(frame, backColour);
        Selected font(dc, GetDrawFont());
        const CSize size = dc.GetTextExtent(caption);
        frame.top += size.cy / 2;
        dc.Draw3dRect(frame, lineColour, lineColour);
        if (caption.IsEmpty()) return;
        dc.FillSolidRect(CRect(captionLeft - captionGap, 0, captionLeft + size.cx + captionGap, size.cy), backColour);
        dc.SetBkMode(TRANSPARENT);
        dc.SetTextColor(textColour);
        dc.TextOut(captionLeft, 0, caption);
    }
};

Group& Of(CWnd* group) {
    return static_cast<Group&>(*group);
}

}  // namespace

CWnd* CreateESGroupCtrl(CWnd* owner) {
    return new Group(owner);
}

int DestroyESGroupCtrl(CWnd* group) {
    delete group;
    return 1;
}

void GroupSetControlFont(CWnd* group, int points, const char* face) {
    Of(group).SetControlFonts(group, points, face);
    if (group->m_hWnd) group->Invalidate();
}

void GroupSetGroupCation(CWnd* group, const char* caption, int redraw) {
    Of(group).caption = caption;
    if (redraw && group->m_hWnd) group->Invalidate();
}
