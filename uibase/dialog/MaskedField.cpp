#include "uibase/dialog/MaskedField.h"

#include "controls/edit/Typefield.h"
#include "uibase/dialog/shown.h"

void TakeOnlyNumbers(CWnd* field) {
    constexpr unsigned tab = 9, backspace = 8, selectAll = 1, copy = 3, paste = 22, cut = 24;
    EditRemoveValidChar(field);
    for (const unsigned character : {unsigned{'-'}, tab, backspace, selectAll, copy, paste, cut})
        EditAddValidChar(field, character);
    for (char digit = '0'; digit <= '9'; ++digit) EditAddValidChar(field, static_cast<unsigned>(digit));
}

void MaskedField::SetValue(const CString& value) {
    m_value = value;
    if (m_kind == Number) m_value.Remove('-');
    Show(m_isCovered ? Masked(m_value) : Open(m_value));
}

CString MaskedField::Value() const {
    if (m_isCovered) return m_value;
    CString typed;
    EditGetEditText(m_dialog.GetDlgItem(m_id), &typed);
    if (m_kind == Number) typed.Remove('-');
    return typed.Trim();
}

void MaskedField::Uncover() {
    if (!m_isCovered) return;
    m_isCovered = false;
    EditSetWindowText(m_dialog.GetDlgItem(m_id), Open(m_value), 0);
}

void MaskedField::Cover() {
    m_value = Value();
    m_isCovered = true;
    Show(Masked(m_value));
}

CString MaskedField::Open(CString value) const {
    if (m_kind == Number) FormatPhoneNumber(value);
    return value;
}

CString MaskedField::Masked(CString value) const {
    return m_kind == Number ? ShownNumber(value) : ShownName(value);
}

void MaskedField::Show(const CString& text) const {
    EditSetWindowText(m_dialog.GetDlgItem(m_id), text, 1);
}
