#pragma once

#include "outside/progress/Meterbar.h"
#include "uibase/dialog/ControlOwner.h"

class CMeterbarMng : public ControlOwner {
public:
    static constexpr int itemId = 1040;  // in every dialog that has one
    CMeterbarMng() : ControlOwner(DestroyMeterbarCtrl) {}
    BOOL Create(CWnd* dialog) { return Place(CreateMeterbarCtrl(dialog), itemId, dialog); }
};
