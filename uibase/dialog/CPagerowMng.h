#pragma once

#include "controls/tab/Pagerow.h"
#include "uibase/dialog/ControlOwner.h"

class CPagerowMng : public ControlOwner {
public:
    CPagerowMng() : ControlOwner(DestroyPagerowCtrl) {}
    BOOL Create(int id, CWnd* dialog, int style) {
        if (!Place(CreatePagerowCtrl(dialog), id, dialog)) return FALSE;
        TabSetTabStyle(*this, style);
        return TRUE;
    }
};
