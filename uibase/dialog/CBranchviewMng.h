#pragma once

#include "controls/tree/Branchview.h"
#include "uibase/dialog/ControlOwner.h"

class CBranchviewMng : public ControlOwner {
public:
    CBranchviewMng() : ControlOwner(DestroyBranchviewCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return Place(CreateBranchviewCtrl(dialog), id, dialog); }
};
