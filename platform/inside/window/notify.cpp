/*
 * Sends a control's notifications and colour questions first to the control itself, marked with
 * WM_REFLECT, and to its parent if the control has no answer. AskOwner is the common path and
 * carries WM_NOTIFY; WM_COMMAND and the colours follow the same order with their own parameters.
 */
#include "platform/inside/window/notify.h"

#include "platform/paint/CDC.h"

LRESULT AskOwner(CWnd& control, UINT message, WPARAM wParam, LPARAM lParam) {
    const HWND window = control.m_hWnd;
    const LRESULT own = SendMessage(window, message | WM_REFLECT, wParam, lParam);
    // A handler may have destroyed the control, so it isn't touched again unless the handle still
    // exists.
    if (own != NOT_REFLECTED || !IsWindow(window)) return own;
    CWnd* owner = control.GetParent();
    return owner ? owner->SendMessage(message, wParam, lParam) : 0;
}

void NotifyOwner(CWnd& control, int code) {
    const HWND window = control.m_hWnd;
    const LRESULT own = SendMessage(window, WM_COMMAND | WM_REFLECT, static_cast<WPARAM>(code), 0);
    if (own != NOT_REFLECTED || !IsWindow(window)) return;
    if (CWnd* owner = control.GetParent())
        owner->SendMessage(WM_COMMAND, static_cast<WPARAM>(MAKELONG(control.GetDlgCtrlID(), code)),
                           reinterpret_cast<LPARAM>(window));
}

LRESULT NotifyOwner(CWnd& control, NMHDR& notification, int code) {
    notification = {.hwndFrom = control.m_hWnd, .idFrom = static_cast<WPARAM>(control.GetDlgCtrlID()), .code = code};
    return AskOwner(control, WM_NOTIFY, notification.idFrom, reinterpret_cast<LPARAM>(&notification));
}

const CBrush* AskColours(CWnd& control, CDC& dc, UINT kind) {
    static const CBrush window(GetSysColor(COLOR_WINDOW)), face(GetSysColor(COLOR_BTNFACE));
    const bool isField = kind == WM_CTLCOLOREDIT || kind == WM_CTLCOLORLISTBOX;
    // Defaults go in before anybody is asked, so that a handler can replace them.
    dc.SetTextColor(GetSysColor(COLOR_WINDOWTEXT));
    dc.SetBkColor(GetSysColor(isField ? COLOR_WINDOW : COLOR_BTNFACE));

    CtlColorRequest request{.dc = &dc, .control = &control, .kind = kind};
    const LPARAM asked = reinterpret_cast<LPARAM>(&request);
    LRESULT brush = SendMessage(control.m_hWnd, WM_CTLCOLOR | WM_REFLECT, 0, asked);
    CWnd* owner = control.GetParent();
    // Unlike in AskOwner, a null answer from the control also passes the question on to the owner.
    if ((brush == NOT_REFLECTED || !brush) && owner) brush = owner->SendMessage(WM_CTLCOLOR, 0, asked);
    if (brush && brush != NOT_REFLECTED) return reinterpret_cast<const CBrush*>(brush);
    return isField ? &window : &face;
}
