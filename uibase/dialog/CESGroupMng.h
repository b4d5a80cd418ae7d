#pragma once

#include "controls/groupbox/Framebox.h"
#include "uibase/dialog/ControlOwner.h"

class CESGroupMng : public ControlOwner {
public:
    CESGroupMng() : ControlOwner(DestroyESGroupCtrl) {}
    BOOL Create(int id, CWnd* dialog) {
        CWnd* group = CreateESGroupCtrl(dialog);
        if (!PlaceToLookAt(group, id, dialog)) return FALSE;
        // Below what it frames, wherever the dialog names it, and never over it.
        group->ModifyStyle(0, WS_CLIPSIBLINGS);
        return group->SetWindowPos(&CWnd::wndBottom, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    }
};
