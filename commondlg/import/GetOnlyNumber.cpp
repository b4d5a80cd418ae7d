/*
 * Picks out ASCII digits, gathered apart from out, so that out may own the text.
 */
#include "commondlg/import/GetOnlyNumber.h"

int GetOnlyNumber(CString* out, const char* text, int length) {
    constexpr int longest = 1024;
    if (length > longest) return 0;
    CString digits;
    for (int i = 0; i < length; ++i)
        if (text[i] >= '0' && text[i] <= '9') digits += text[i];
    *out = digits;
    return 1;
}
