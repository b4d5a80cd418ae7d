#pragma once

#include "platform/text/CString.h"

#include <optional>

// A template of fixed length: '9' takes a digit, '#' a letter or digit, every other character is shown as it is. A fixed text may
// take further places away: where it has another character than '|', that character stands.
class InputMask {
public:
    CString m_mask;
    CString m_fixedText;

    int Length() const { return m_mask.GetLength(); }
    bool IsFixed(int place) const;
    bool Takes(int place, char character) const;
    bool IsInput(int place) const;                       // by the mask alone
    bool IsTyped(const CString& text, int place) const;  // may the character that stands there be cleared?

    CString EmptyMask() const;       // the mask with blanks to fill in
    CString EmptyFixedText() const;  // the fixed text with blanks to fill in
    CString Empty() const { return m_fixedText.IsEmpty() ? EmptyMask() : EmptyFixedText(); }

    CString Apply(const CString& value) const;  // the value without separators, put into the mask
    CString Remove(const CString& text, bool useMask, bool keepBlanks) const;

    static bool IsSpecial(char character);
    static bool IsLiteral(char character, char maskCharacter);
};
