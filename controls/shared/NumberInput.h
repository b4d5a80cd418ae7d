#pragma once

#include "platform/text/CString.h"

// What a number field accepts and how it shows it: 1,234.56
class NumberInput {
public:
    int m_digits = 0;
    int m_decimals = 0;
    bool m_minus = false;
    bool m_grouping = true;

    int Limit(const CString& text) const;  // bytes, with separators and the sign that the text has
    bool Accepts(const CString& text, int start, int end, char character) const;  // typed over the selection
    bool IsNumber(const CString& text) const;                                     // as a whole, within the digits and decimals

    CString Format(const CString& text) const;
    CString Print(double value) const;  // with all decimals, grouped

    static CString RemoveComma(const CString& text);
    static int CountCommas(const CString& text, int length);

private:
    int IntegerWidth() const { return m_digits + (m_digits - 1) / 3; }
};
