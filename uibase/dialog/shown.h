#pragma once

#include "uibase/dialog/GridForm.h"

// Names, numbers and moments as lists show them. The current user may see some names and numbers only masked.

CString ShownNumber(CString number);         // with dashes
CString ShownName(CString name);             // a customer may be named by his number alone
CString ShownMoment(const CString& moment);  // of YYYYMMDDhhmmss; today only the time

constexpr const char* hiddenCaller = "발신번호 표시제한";  // who withholds his number
constexpr const char* unnamedCustomer = "-고객";           // behind the number, in place of a name

// For a list's column.
inline std::function<GridValue(const TrRow&)> NameIn(Field field) {
    return [field](const TrRow& row) { return ShownName(row.Text(field)); };
}
inline std::function<GridValue(const TrRow&)> NumberIn(Field field) {
    return [field](const TrRow& row) { return ShownNumber(row.Text(field)); };
}
// 24/01/05 09:30:00, of YYYYMMDDhhmmss
inline std::function<GridValue(const TrRow&)> MomentIn(Field field) {
    return [field](const TrRow& row) {
        const CString moment = row.Text(field);
        return FormattedField(moment.Left(8), FieldDate).Mid(2) + " " + FormattedField(moment.Mid(8), FieldTime);
    };
}
