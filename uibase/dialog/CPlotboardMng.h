#pragma once

#include "controls/chart/Plotboard.h"
#include "uibase/dialog/ControlOwner.h"

class CPlotboardMng : public ControlOwner {
public:
    CPlotboardMng() : ControlOwner(DestroyPlotboardCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return PlaceToLookAt(CreatePlotboardCtrl(dialog), id, dialog); }
};
