#pragma once

#include "outside/label/Captionkit.h"
#include "uibase/dialog/ControlOwner.h"

class CCaptionkitMng : public ControlOwner {
public:
    CCaptionkitMng() : ControlOwner(DestroyCaptionkitCtrl) {}
    BOOL Create(int id, CWnd* dialog) {
        CWnd* label = CreateCaptionkitCtrl(dialog);
        return Place(label, id, dialog) && label->ModifyStyle(WS_TABSTOP, 0);
    }
    CString GetText() const {
        CString text;
        LabelGetText(*this, &text);
        return text;
    }
};
