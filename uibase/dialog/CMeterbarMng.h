#pragma once

#include "controls/progress/Meterbar.h"
#include "uibase/dialog/ControlOwner.h"

class CMeterbarMng : public ControlOwner {
public:
    static constexpr int itemId = 1040;  // in the dialogs that have one
    CMeterbarMng() : ControlOwner(DestroyMeterbarCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return PlaceToLookAt(CreateMeterbarCtrl(dialog), id, dialog); }
    BOOL Create(CWnd* dialog) { return Create(itemId, dialog); }
};
