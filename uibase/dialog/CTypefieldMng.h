#pragma once

#include "controls/edit/Typefield.h"
#include "uibase/dialog/ControlOwner.h"

class CTypefieldMng : public ControlOwner {
public:
    CTypefieldMng() : ControlOwner(DestroyTypefieldCtrl) {}
    BOOL Create(int id, CWnd* dialog, int kind = FieldPlain, int editStyle = 0);
    CString GetEditText() const;
};

class CESNormalEdit : public CTypefieldMng {};
