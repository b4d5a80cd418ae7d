#pragma once

#include "common/days.h"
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

inline CString Formatted(const CString& text, FieldType type) {
    CString formatted;
    FormatFieldValue(formatted, text, text.GetLength(), type, "");
    return formatted;
}

// YYYYMMDDhhmmss: today only the time.
inline CString ShownMoment(const CString& moment) {
    if (moment.GetLength() < 14) return "";
    const CString time = moment.Mid(8, 2) + ":" + moment.Mid(10, 2);
    if (moment.Left(8) == WriteDay(GetLocalTime())) return time + ":" + moment.Mid(12, 2);
    return moment.Mid(4, 2) + "/" + moment.Mid(6, 2) + " " + time;
}

// For a list's column.
inline std::function<GridValue(const TrRow&)> NameIn(Field field) {
    return [field](const TrRow& row) { return ShownName(row.Text(field)); };
}
inline std::function<GridValue(const TrRow&)> NumberIn(Field field) {
    return [field](const TrRow& row) { return ShownNumber(row.Text(field)); };
}
