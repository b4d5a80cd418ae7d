#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

void TakeOnlyDigits(CWnd* field);
void TakeOnlyNumbers(CWnd* field);  // of telephones, with or without dashes

// A name or a number that the user may see only masked, until he goes to change it. What counts is the value, not what is shown.
class MaskedField {
public:
    enum Kind { Name, Number };

    MaskedField(CESBaseDlgEx& dialog, int id, Kind kind) : m_dialog(dialog), m_id(id), m_kind(kind) {}

    void SetValue(const CString& value);
    CString Value() const;  // numbers without dashes

    void Uncover();  // the field got the focus
    void Cover();

private:
    CString Open(CString value) const;
    CString Masked(CString value) const;

    CESBaseDlgEx& m_dialog;
    int m_id;
    Kind m_kind;
    CString m_value;
    bool m_isCovered = true;
};
