#include "controls/label/Captionkit.h"

#include "common/palette.h"
#include "controls/shared/CESControlBase.h"
#include "controls/shared/notifications.h"
#include "platform/controls/standard.h"

namespace {

constexpr COLORREF borderColour = palette::line;

class Label : public CWnd, public CESControlBase {
public:
    explicit Label(CWnd* owner) : CESControlBase(owner) {}
    ~Label() override { DestroyWindow(); }

    CString text;
    UINT format = DT_LEFT | DT_VCENTER | DT_SINGLELINE;
    COLORREF textColour = RGB(0, 0, 0);
    COLORREF backColour = RGB(255, 255, 255);
    bool hasBorder = false;
    bool showsFocus = true;

    void Redraw() {
        if (!m_hWnd) return;
        Invalidate();
        UpdateWindow();
    }

protected:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable()
                                              .On(WM_ERASEBKGND, &Label::OnEraseBackground)
                                              .On(WM_PAINT, &Label::OnPaint)
                                              .On(WM_LBUTTONDOWN, &Label::OnLButtonDown)
                                              .On(WM_LBUTTONUP, &Label::OnLButtonUp)
                                              .On(WM_CONTROL_RESIZE, &Label::OnControlResize)
                                              .On(WM_CONTROL_REPAINT, &Label::OnControlRepaint);
        return table;
    }
    void PreSubclassWindow() override {
        SaveLayoutRatio(this, m_owner);
        if (text.IsEmpty()) text = GetWindowText();
    }

private:
    BOOL OnEraseBackground(CDC&) { return TRUE; }
    LRESULT OnControlResize(WPARAM, LPARAM parentSize) {
        MoveByRatio(this, parentSize);
        return 1;
    }
    LRESULT OnControlRepaint() {
        Redraw();
        return 0;
    }

    void OnLButtonDown() { SetCapture(); }

    void OnLButtonUp(UINT, CPoint point) {
        if (GetCapture() != this) return;
        ReleaseCapture();
        if (!GetClientRect().PtInRect(point)) return;
        const HWND window = m_hWnd;  // who hears of the click may take the label away
        const auto id = static_cast<WPARAM>(GetDlgCtrlID());
        m_owner->SendMessage(WM_LABEL_CLICKED, id);
        if (IsWindow(window)) GetParent()->SendMessage(WM_COMMAND, id, reinterpret_cast<LPARAM>(window));
    }

    void OnPaint() {
        CPaintDC dc(this);
        CRect area = GetClientRect();
        dc.FillSolidRect(area, backColour);
        if (hasBorder) {
            dc.Draw3dRect(area, borderColour, borderColour);
            area.DeflateRect(2, 1);
        }
        Selected font(dc, GetDrawFont());
        dc.SetBkMode(TRANSPARENT);
        dc.SetTextColor(IsWindowEnabled() ? textColour : GetSysColor(COLOR_GRAYTEXT));
        dc.DrawText(text, &area, format | DT_NOPREFIX | (format & DT_SINGLELINE ? DT_END_ELLIPSIS : 0));
        if (showsFocus && GetFocus() == this) dc.DrawFocusRect(GetClientRect());
    }
};

Label& Of(CWnd* label) {
    return static_cast<Label&>(*label);
}

}  // namespace

CWnd* CreateCaptionkitCtrl(CWnd* owner) {
    return new Label(owner);
}

int DestroyCaptionkitCtrl(CWnd* label) {
    delete label;
    return 1;
}

void LabelSetText(CWnd* label, const char* text, int redraw) {
    Of(label).text = text;
    if (redraw) Of(label).Redraw();
}

void LabelGetText(CWnd* label, CString* out) {
    *out = Of(label).text;
}

void LabelSetUsedMultiline(CWnd* label) {
    Of(label).format &= ~(DT_SINGLELINE | DT_VCENTER);
    Of(label).Redraw();
}

void LabelSetAlign(CWnd* label, UINT format) {
    constexpr UINT sideways = DT_CENTER | DT_RIGHT;
    Of(label).format = (Of(label).format & ~sideways) | format;
    Of(label).Redraw();
}

void LabelSetBorderStyle(CWnd* label, int style) {
    Of(label).hasBorder = style != NoLabelBorder;
    Of(label).Redraw();
}

void LabelSetControlFont(CWnd* label, int points, const char* face) {
    Of(label).SetControlFonts(label, points, face);
    Of(label).Redraw();
}

void LabelSetFontBold(CWnd* label, int bold) {
    Of(label).SetBold(bold);
    Of(label).Redraw();
}

void LabelSetLabelTextColor(CWnd* label, COLORREF colour, int redraw) {
    Of(label).textColour = colour;
    if (redraw) Of(label).Redraw();
}

void LabelSetLabelBackColor(CWnd* label, COLORREF colour, int redraw) {
    Of(label).backColour = colour;
    if (redraw) Of(label).Redraw();
}

void LabelSetUseDspFocus(CWnd* label, int show) {
    Of(label).showsFocus = show != 0;
}
