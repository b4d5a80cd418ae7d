#pragma once

#include "controls/label/Captionkit.h"
#include "uibase/dialog/ControlOwner.h"

class CCaptionkitMng : public ControlOwner {
public:
    CCaptionkitMng() : ControlOwner(DestroyCaptionkitCtrl) {}
    BOOL Create(int id, CWnd* dialog) { return PlaceToLookAt(CreateCaptionkitCtrl(dialog), id, dialog); }
    void PutText(const char* text) const override { LabelSetText(*this, text, 1); }
};
