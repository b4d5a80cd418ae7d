#pragma once

#include "controls/trackbar/Trackline.h"
#include "uibase/dialog/ControlOwner.h"

class CTracklineMng : public ControlOwner {
public:
    CTracklineMng() : ControlOwner(DestroyTracklineCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return Place(CreateTracklineCtrl(dialog), id, dialog, SS_NOTIFY | WS_CLIPSIBLINGS); }
};
