#pragma once

#include "common/formatting.h"
#include "store/Ledgerbase.h"
#include "uibase/dialog/GridForm.h"

// Names and numbers of customers as this user may see them.

inline CString ShownName(CString name) {
    MaskNameOrNumber(name, GetSecurityInfo(GetCurrentID()));
    return name;
}
inline CString ShownNumber(CString number) {
    FormatPhoneNumber(number);
    MaskPhoneNumber(number, GetSecurityInfo(GetCurrentID()));
    return number;
}

// For a list's column.
inline std::function<GridValue(const TrRow&)> NameIn(Field field) {
    return [field](const TrRow& row) { return ShownName(row.Text(field)); };
}
inline std::function<GridValue(const TrRow&)> NumberIn(Field field) {
    return [field](const TrRow& row) { return ShownNumber(row.Text(field)); };
}
