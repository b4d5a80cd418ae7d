#pragma once

#include "controls/edit/Typefield.h"
#include "uibase/dialog/ControlOwner.h"

class CTypefieldMng : public ControlOwner {
public:
    CTypefieldMng() : ControlOwner(DestroyTypefieldCtrl) {}
    BOOL Create(int id, CWnd* dialog, int kind = FieldPlain, int editStyle = 0);
    CString GetEditText() const;
    void PutText(const char* text) const override { EditSetWindowText(*this, text, 1); }
    CString TypedText() const override { return GetEditText(); }
};

class CESNormalEdit : public CTypefieldMng {};
