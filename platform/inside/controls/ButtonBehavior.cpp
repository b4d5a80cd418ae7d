#include "platform/inside/controls/ButtonBehavior.h"

#include "platform/controls/CMenu.h"
#include "platform/controls/standard.h"
#include "platform/inside/paint/theme.h"
#include "platform/inside/window/notify.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int captionGap = 5;  // between a mark and its caption
constexpr int focusMargin = 3;
constexpr UINT captionFormat = DT_VCENTER | DT_SINGLELINE;

}  // namespace

DWORD ButtonBehavior::Kind() const {
    return m_window->GetStyle() & BS_TYPEMASK;
}

bool ButtonBehavior::IsCheck() const {
    return Kind() == BS_CHECKBOX || Kind() == BS_AUTOCHECKBOX;
}

bool ButtonBehavior::IsRadio() const {
    return Kind() == BS_RADIOBUTTON || Kind() == BS_AUTORADIOBUTTON;
}

LRESULT ButtonBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    m_window = &window;
    switch (message) {
        case WM_PAINT: return OnPaint(), 0;
        case WM_ERASEBKGND: return TRUE;
        case WM_GETDLGCODE: return OnGetDlgCode();

        case WM_LBUTTONDOWN:
        case WM_LBUTTONDBLCLK:
            window.SetFocus();
            window.SetCapture();
            return Press(true), 0;
        case WM_MOUSEMOVE: return Point(CPoint(lParam)), 0;
        case WM_MOUSELEAVE: return std::exchange(m_isPointed, false), window.Invalidate(FALSE), 0;
        case WM_LBUTTONUP: return Release(window.GetClientRect().PtInRect(CPoint(lParam))), 0;
        case WM_CAPTURECHANGED: return Press(false), 0;
        case WM_KEYDOWN:
            if (wParam != VK_SPACE) break;
            return Press(true), 0;
        case WM_KEYUP:
            if (wParam != VK_SPACE) break;
            return Release(true), 0;

        case WM_SETFOCUS:
        case WM_KILLFOCUS:
            if (message == WM_KILLFOCUS) Press(false);
            window.Invalidate(FALSE);
            return 0;
        case WM_SETTEXT:
        case WM_SETFONT:
        case WM_ENABLE: window.Invalidate(FALSE); break;

        case BM_GETCHECK: return m_check;
        case BM_SETCHECK: return SetCheck(static_cast<int>(wParam)), 0;
        case BM_SETSTYLE:
            window.ModifyStyle(BS_TYPEMASK, static_cast<DWORD>(wParam) & BS_TYPEMASK);
            return window.Invalidate(FALSE), 0;
        case BM_CLICK: return Click(), 0;
    }
    return WindowBehavior::Handle(window, message, wParam, lParam);
}

LRESULT ButtonBehavior::OnGetDlgCode() const {
    switch (Kind()) {
        case BS_DEFPUSHBUTTON: return DLGC_BUTTON | DLGC_DEFPUSHBUTTON;
        case BS_PUSHBUTTON: return DLGC_BUTTON | DLGC_UNDEFPUSHBUTTON;
    }
    return DLGC_BUTTON | (IsRadio() ? DLGC_RADIOBUTTON : 0);
}

void ButtonBehavior::Press(bool pressed) {
    m_isHeld = pressed;
    if (std::exchange(m_isPressed, pressed) != pressed) m_window->Invalidate(FALSE);
}

void ButtonBehavior::Point(CPoint point) {
    const bool isInside = m_window->GetClientRect().PtInRect(point);
    const bool isPressed = m_isHeld && isInside;
    if (isInside == m_isPointed && isPressed == m_isPressed) return;
    if (isInside) m_window->TrackMouseEvent(TME_LEAVE);
    m_isPointed = isInside;
    m_isPressed = isPressed;
    m_window->Invalidate(FALSE);
}

void ButtonBehavior::Release(bool inside) {
    const bool wasHeld = m_isHeld;
    Press(false);
    if (CWnd::GetCapture() == m_window) ReleaseCapture();
    if (wasHeld && inside) Click();
}

void ButtonBehavior::Click() {
    if (Kind() == BS_AUTOCHECKBOX) SetCheck(!m_check);
    if (Kind() == BS_AUTORADIOBUTTON) {
        ClearOthersOfGroup();
        SetCheck(1);
    }
    NotifyOwner(*m_window, BN_CLICKED);
}

void ButtonBehavior::SetCheck(int check) {
    if (std::exchange(m_check, check) != check) m_window->Invalidate(FALSE);
}

// A group goes from a window with WS_GROUP to the next one.
void ButtonBehavior::ClearOthersOfGroup() {
    const auto startsGroup = [](const CWnd* window) { return (window->GetStyle() & WS_GROUP) != 0; };
    const auto clear = [](CWnd* window) {
        if (window->SendMessage(WM_GETDLGCODE) & DLGC_RADIOBUTTON) window->SendMessage(BM_SETCHECK, 0);
    };
    for (CWnd* window = m_window; !startsGroup(window) && (window = window->GetWindow(GW_HWNDPREV));) clear(window);
    for (CWnd* window = m_window; (window = window->GetWindow(GW_HWNDNEXT)) && !startsGroup(window);) clear(window);
}

void ButtonBehavior::OnPaint() {
    CPaintDC dc(m_window);
    if (CFont* font = m_window->GetFont()) dc.SelectObject(font);
    if (Kind() == BS_OWNERDRAW) return AskOwnerToDraw(dc);
    const bool hasMark = IsCheck() || IsRadio();
    const CBrush* background = AskColours(*m_window, dc, hasMark ? WM_CTLCOLORSTATIC : WM_CTLCOLORBTN);
    if (!m_window->IsWindowEnabled()) dc.SetTextColor(GetSysColor(COLOR_GRAYTEXT));
    dc.SetBkMode(TRANSPARENT);
    dc.FillRect(m_window->GetClientRect(), background);
    hasMark ? PaintMark(dc) : PaintPush(dc);
}

ControlLook ButtonBehavior::Look() const {
    return {.isEnabled = m_window->IsWindowEnabled() != FALSE,
            .isPressed = m_isPressed,
            .isPointed = m_isPointed,
            .isFocused = CWnd::GetFocus() == m_window,
            .isChecked = m_check != 0,
            .isDefault = Kind() == BS_DEFPUSHBUTTON};
}

void ButtonBehavior::PaintPush(CDC& dc) const {
    CRect rect = m_window->GetClientRect();
    DrawPushButton(dc, rect, Look());
    rect.DeflateRect(focusMargin, focusMargin);
    dc.DrawText(m_window->GetWindowText(), &rect, captionFormat | DT_CENTER);
    if (Look().isFocused) dc.DrawFocusRect(rect);
}

void ButtonBehavior::PaintMark(CDC& dc) const {
    const CRect client = m_window->GetClientRect();
    const CSize size = GetMarkSize();
    const CRect mark(CPoint(0, (client.Height() - size.cy) / 2), size);
    IsCheck() ? DrawCheckMark(dc, mark, Look()) : DrawRadioMark(dc, mark, Look());

    const CString caption = m_window->GetWindowText();
    CRect text(mark.right + captionGap, client.top, client.right, client.bottom);
    dc.DrawText(caption, &text, captionFormat);
    if (!Look().isFocused || caption.IsEmpty()) return;
    CRect around;
    dc.DrawText(caption, &around, DT_SINGLELINE | DT_CALCRECT);
    around.OffsetRect(text.left, (client.Height() - around.Height()) / 2);
    around.InflateRect(2, 0);
    dc.DrawFocusRect(around & client);
}

void ButtonBehavior::AskOwnerToDraw(CDC& dc) const {
    const UINT id = static_cast<UINT>(m_window->GetDlgCtrlID());
    const ControlLook look = Look();
    DRAWITEMSTRUCT item{.CtlType = ODT_BUTTON,
                        .CtlID = id,
                        .itemAction = ODA_DRAWENTIRE,
                        .itemState = (look.isPressed ? ODS_SELECTED : 0) | (look.isEnabled ? 0 : ODS_DISABLED) |
                                     (look.isFocused ? ODS_FOCUS : 0) | (look.isPointed ? ODS_HOTLIGHT : 0),
                        .hwndItem = m_window->m_hWnd,
                        .dc = &dc,
                        .rcItem = m_window->GetClientRect()};
    AskOwner(*m_window, WM_DRAWITEM, id, reinterpret_cast<LPARAM>(&item));
}
