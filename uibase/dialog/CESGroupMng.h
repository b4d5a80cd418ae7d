#pragma once

#include "outside/groupbox/Framebox.h"
#include "uibase/dialog/ControlOwner.h"

class CESGroupMng : public ControlOwner {
public:
    CESGroupMng() : ControlOwner(DestroyESGroupCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return Place(CreateESGroupCtrl(dialog), id, dialog); }
};
