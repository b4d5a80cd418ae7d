/*
 * Masks numbers and names by the security level of the current user; dashes go first, so that
 * masking sees bare digits.
 */
#include "commondlg/customers/masks.h"

#include "store/Ledgerbase.h"

CString MaskedNumber(CString number) {
    number.Remove('-');
    MaskPhoneNumber(number, GetSecurityInfo(GetCurrentID()));
    FormatPhoneNumber(number);
    return number;
}

CString MaskedName(CString name) {
    constexpr int namesOnly = 3, namesAndNumbers = 5;
    const int level = GetSecurityInfo(GetCurrentID());
    CString number = name, rest;
    if (const int end = name.Find(unnamedCustomer); end >= 0) {
        number = name.Left(end);
        rest = unnamedCustomer;
    }
    number.Remove('-');
    if (IsDigitString(number)) {
        // "010-1234-5678-고객" is masked as 01012345678 and gets its ending back. If masking changes
        // nothing, the name keeps its dashes.
        CString masked = number;
        MaskPhoneNumber(masked, level == namesOnly ? namesAndNumbers : level);
        return masked == number ? name : masked + rest;
    }
    MaskNameOrNumber(name, level);
    return name;
}
