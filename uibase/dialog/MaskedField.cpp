#include "uibase/dialog/MaskedField.h"

#include "common/formatting.h"
#include "controls/edit/Typefield.h"
#include "uibase/dialog/shown.h"

void TakeOnlyDigits(CWnd* field) {
    EditRemoveValidChar(field);
    for (const char character : {'\t', '\b', '0', '1', '2', '3', '4', '5', '6', '7', '8', '9'})
        EditAddValidChar(field, static_cast<unsigned>(character));
}

void TakeOnlyNumbers(CWnd* field) {
    constexpr unsigned selectAll = 1, copy = 3, paste = 22, cut = 24;
    TakeOnlyDigits(field);
    for (const unsigned character : {unsigned{'-'}, selectAll, copy, paste, cut}) EditAddValidChar(field, character);
}

void MaskedField::SetValue(const CString& value) {
    m_value = m_kind == Number ? PlainNumber(value) : value;
    m_dialog.PutText(m_id, m_isCovered ? Masked(m_value) : Open(m_value));
}

CString MaskedField::Value() const {
    if (m_isCovered) return m_value;
    CString typed = m_dialog.TypedText(m_id);
    return m_kind == Number ? PlainNumber(typed) : typed.Trim();
}

void MaskedField::Uncover() {
    if (!m_isCovered) return;
    m_isCovered = false;
    EditSetWindowText(m_dialog.GetDlgItem(m_id), Open(m_value), 0);  // selected: what is typed replaces it
}

void MaskedField::Cover() {
    m_value = Value();
    m_isCovered = true;
    m_dialog.PutText(m_id, Masked(m_value));
}

CString MaskedField::Open(CString value) const {
    if (m_kind == Number) FormatPhoneNumber(value);
    return value;
}

CString MaskedField::Masked(CString value) const {
    return m_kind == Number ? ShownNumber(value) : ShownName(value);
}
