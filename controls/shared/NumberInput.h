#pragma once

#include "controls/shared/TypedText.h"

// What a number field takes and how it shows it: 1,234.56
class NumberInput {
public:
    int m_digits = 0;
    int m_decimals = 0;
    bool m_minus = false;
    bool m_grouping = true;

    int Limit() const;  // bytes with all separators, without a sign
    static bool HasSign(const CString& text) { return text.Find('-') == 0; }

    // FALSE: refused, and nothing has changed.
    bool Type(TypedText& field, char character) const;
    bool Backspace(TypedText& field) const;
    bool Delete(TypedText& field) const;
    bool Paste(TypedText& field, const CString& pasted) const;

    CString Format(const CString& text) const;
    CString Print(long double value) const;         // with all decimals, grouped
    static long double Value(const CString& text);  // 0 when it is none
    static CString RemoveComma(const CString& text);
    static int CountCommas(const CString& text, int length);

private:
    int IntegerWidth() const { return m_digits + (m_digits - 1) / 3; }
    bool Accepts(const TypedText& field, char character) const;
    bool IsNumber(const CString& text) const;
    void Replace(TypedText& field, int start, int end, const CString& text) const;
};
