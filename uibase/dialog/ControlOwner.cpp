#include "uibase/dialog/ControlOwner.h"

BOOL ControlOwner::Place(CWnd* control, int id, CWnd* dialog, DWORD style) {
    m_control.reset(control);
    if (!control->SubclassDlgItem(static_cast<UINT>(id), dialog)) return FALSE;
    control->ModifyStyle(0, style);
    control->ModifyStyleEx(WS_EX_STATICEDGE, 0);
    control->SetWindowPos(nullptr, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE | SWP_FRAMECHANGED);
    return TRUE;
}

BOOL ControlOwner::PlaceToLookAt(CWnd* control, int id, CWnd* dialog) {
    if (!Place(control, id, dialog)) return FALSE;
    control->ModifyStyle(WS_TABSTOP, 0);
    return TRUE;
}
