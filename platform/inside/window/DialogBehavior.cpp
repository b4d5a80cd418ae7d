/*
 * Answers the messages in which a dialog differs from a plain window and hands the rest to
 * WindowBehavior. The id of the default button is kept in m_default, and setting it restyles the
 * old and the new button as well, so that the look follows the id. Closing only posts IDCANCEL, so
 * the dialog's own command handling decides what happens.
 */
#include "platform/inside/window/DialogBehavior.h"

#include "platform/controls/standard.h"
#include "platform/inside/window/dialogkeys.h"
#include "platform/paint/CDC.h"
#include "platform/window/application.h"
#include "platform/window/CDialog.h"

namespace {

const LibraryHooks hooks([] { RegisterWindowClass(dialogClass, std::make_unique<DialogBehavior>); });

// The window is asked for a brush first; only an answer of 0 leads to the button face colour.
BOOL Erase(CWnd& window, CDC& dc) {
    static const CBrush face(GetSysColor(COLOR_BTNFACE));
    CtlColorRequest request{.dc = &dc, .control = &window, .kind = WM_CTLCOLORDLG};
    const LRESULT chosen = window.SendMessage(WM_CTLCOLOR, 0, reinterpret_cast<LPARAM>(&request));
    dc.FillRect(window.GetClientRect(), chosen ? reinterpret_cast<const CBrush*>(chosen) : &face);
    return TRUE;
}

// Only a push button in the opposite state is restyled, so a missing control, an edit field or a
// button that already looks right stays as it is.
void SetButtonDefault(CWnd* button, bool isDefault) {
    const LRESULT now = isDefault ? DLGC_UNDEFPUSHBUTTON : DLGC_DEFPUSHBUTTON;
    if (button && (button->SendMessage(WM_GETDLGCODE) & now))
        button->SendMessage(BM_SETSTYLE, isDefault ? BS_DEFPUSHBUTTON : BS_PUSHBUTTON, TRUE);
}

}  // namespace

void DialogBehavior::SetDefault(CWnd& window, int id) {
    SetButtonDefault(window.GetDlgItem(m_default), false);
    m_default = id;
    SetButtonDefault(window.GetDlgItem(id), true);
}

LRESULT DialogBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    switch (message) {
        case WM_ERASEBKGND: return Erase(window, *reinterpret_cast<CDC*>(wParam));
        case WM_CLOSE: window.PostMessage(WM_COMMAND, IDCANCEL); return 0;
        case DM_GETDEFID: return m_default;
        case DM_SETDEFID: SetDefault(window, static_cast<int>(wParam)); return TRUE;
        // With lParam set, wParam is the handle of the control; otherwise it only gives the
        // direction.
        case WM_NEXTDLGCTL:
            if (lParam)
                FocusControl(CWnd::FromHandle(reinterpret_cast<HWND>(wParam)));
            else
                FocusNextControl(window, wParam != 0);
            return 0;
        default: return WindowBehavior::Handle(window, message, wParam, lParam);
    }
}
