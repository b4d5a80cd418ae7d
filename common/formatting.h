#pragma once

#include "platform/text/CString.h"

#include <vector>

// How numbers, dates, phone numbers and names are shown.

// "-1234.50" becomes "-1,234.50"; empty when it is no plain number or longer than that many characters.
CString FormatThousands(const char* value, int longest);
void FormatNumberText(CString& text, int blankZero);
int RemoveCommas(CString& text);  // how many

int IsDigitString(const char* text);
int HasMobilePrefix(const char* number);  // 010, 011, 016 to 019
int IsMobileNumber(const char* text);     // with ten or eleven digits
int IsMobileOr070Number(const char* text);
void FormatPhoneNumber(CString& number);  // puts dashes in; a text that is no number stays as it is
CString PlainNumber(CString number);      // as it is kept and sent: without dashes and blanks
CString SearchedText(CString typed);      // a number as it is kept, whatever dashes it was typed with; other texts as they are

// Level: 0 nothing, 1 mobile numbers, 2 all numbers, 3 names, 4 is 1 and 3, 5 is 2 and 3.
void MaskPhoneNumber(CString& number, int level);  // with or without dashes
void MaskNameOrNumber(CString& text, int level);

void SplitString(const CString& text, const char* delimiter, std::vector<CString>& pieces);

// What a field of a reply, or a value in memory, is shown as.
enum FieldType {
    FieldTrimmed = 0,
    FieldText = 1,
    FieldNumber = 2,
    FieldDate = 3,      // YYYYMMDD
    FieldTime = 4,      // hhmmss
    MemoryInt = 5,      // 6 to 10: divided by 10, 100 ... 100,000
    MemoryFloat = 11,   // with no decimals; 12 to 17: with 1 to 6
    MemoryDouble = 18,  // the same, up to 24
    FieldBusinessNumber = 25,
    FieldWholeDouble = 26,
    FieldAbsolute = 27,
    FieldNumberToo = 28,
    FieldPhoneNumber = 29,
    FieldDateTime = 30,  // YYYYMMDDhhmmss
};
int FormatFieldValue(CString& text, const char* source, int width, int type,
                     const char* suffix);               // 0: no such type, text untouched
CString FormattedField(const CString& text, int type);  // all of it
