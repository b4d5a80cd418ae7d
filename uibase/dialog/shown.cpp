#include "uibase/dialog/shown.h"

#include "common/days.h"
#include "store/options/windows.h"
#include "store/users.h"

CString ShownNumber(CString number) {
    FormatPhoneNumber(number);
    MaskPhoneNumber(number, GetSecurityInfo(GetCurrentID()));
    return number;
}

CString ShownName(CString name) {
    constexpr int namesOnly = 3, namesAndNumbers = 5;
    const int level = GetSecurityInfo(GetCurrentID());
    CString number = name, rest;
    if (const int end = name.Find(unnamedCustomer); end >= 0) {
        number = name.Left(end);
        rest = unnamedCustomer;
    }
    number.Remove('-');
    if (IsDigitString(number)) {
        CString masked = number;
        MaskPhoneNumber(masked, level == namesOnly ? namesAndNumbers : level);
        return masked == number ? name : masked + rest;
    }
    MaskNameOrNumber(name, level);
    return name;
}

CString ShownMoment(const CString& moment) {
    if (moment.GetLength() < 14) return "";
    const CString time = moment.Mid(8, 2) + ":" + moment.Mid(10, 2);
    if (moment.Left(8) == WriteDay(GetLocalTime())) return time + ":" + moment.Mid(12, 2);
    return moment.Mid(4, 2) + "/" + moment.Mid(6, 2) + " " + time;
}
