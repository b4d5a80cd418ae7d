/*
 * Draws a label and answers its messages, keeping no state of its own: text, font and style are
 * read from the window at each paint. TextFormat turns the style into DrawText flags.
 */
#include "platform/inside/controls/StaticBehavior.h"

#include "platform/controls/standard.h"
#include "platform/inside/window/notify.h"
#include "platform/paint/CDC.h"

#include <typeinfo>

namespace {

UINT TextFormat(DWORD style) {
    constexpr UINT sides[] = {DT_LEFT, DT_CENTER, DT_RIGHT};
    const DWORD kind = style & SS_TYPEMASK;
    // Types 0 to 2 index the table, so SS_CENTER, which is 1, gives DT_CENTER; higher types would
    // run past its end and are drawn left.
    UINT format = DT_EXPANDTABS | (kind <= SS_RIGHT ? sides[kind] : DT_LEFT);
    if (style & SS_NOPREFIX) format |= DT_NOPREFIX;
    if (style & SS_ENDELLIPSIS) format |= DT_SINGLELINE | DT_END_ELLIPSIS;
    // DT_VCENTER works only together with DT_SINGLELINE.
    if (style & SS_CENTERIMAGE) return format | DT_VCENTER | DT_SINGLELINE;
    return kind == SS_LEFTNOWORDWRAP ? format : format | DT_WORDBREAK;
}

}  // namespace

LRESULT StaticBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    const bool isLabel = typeid(window) == typeid(CStatic);  // a finished control put in its place wants the mouse
    switch (message) {
        case WM_PAINT: return OnPaint(window), 0;
        // OnPaint fills the whole client area, so erasing first would only flicker.
        case WM_ERASEBKGND: return TRUE;
        case WM_GETDLGCODE: return DLGC_STATIC;
        case WM_NCHITTEST:
            if (isLabel && !(window.GetStyle() & SS_NOTIFY)) return HTTRANSPARENT;
            break;
        case WM_LBUTTONDOWN:
            if (isLabel) NotifyOwner(window, STN_CLICKED);
            return 0;
        case WM_SETTEXT:
        case WM_SETFONT:
        case WM_ENABLE: window.Invalidate(FALSE); break;
    }
    return WindowBehavior::Handle(window, message, wParam, lParam);
}

void StaticBehavior::OnPaint(CWnd& window) {
    CPaintDC dc(&window);
    CRect rect = window.GetClientRect();
    if (CFont* font = window.GetFont()) dc.SelectObject(font);
    dc.FillRect(rect, AskColours(window, dc, WM_CTLCOLORSTATIC));
    // Comes after AskColours, which is handed the dc, so that grey wins over a text colour set
    // there.
    if (!window.IsWindowEnabled()) dc.SetTextColor(GetSysColor(COLOR_GRAYTEXT));
    dc.SetBkMode(TRANSPARENT);
    dc.DrawText(window.GetWindowText(), &rect, TextFormat(window.GetStyle()));
}
