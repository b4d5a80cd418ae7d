#pragma once

#include "controls/shared/TypedText.h"

// A template of fixed length: '9' takes a digit, '#' a letter or digit, every other character is shown as it is. A fixed text may
// take further places away: where it has another character than '|', that character stands.
class InputMask {
public:
    CString m_mask{};
    CString m_fixedText{};

    int Length() const { return m_mask.GetLength(); }
    CString Empty() const;                      // nothing filled in yet
    CString Apply(const CString& value) const;  // the value comes without separators
    CString Remove(const CString& text, bool useMask, bool keepBlanks) const;

    enum class Typed { Placed, Full, Ignored, Beyond };
    Typed Type(TypedText& field, char character) const;
    void Backspace(TypedText& field) const;
    void Delete(TypedText& field) const;
    void Paste(TypedText& field, const CString& pasted) const;
    CString Copy(const TypedText& field) const;
    int PlaceToGoOn(const CString& text) const;     // the first one behind all that is filled in
    int PlaceBefore(const TypedText& field) const;  // the nearest one to type in left of the selection; -1: none

private:
    bool IsFixed(int place) const;
    bool IsInput(int place) const;
    bool Takes(int place, char character) const;
    bool IsTyped(const CString& text, int place) const;  // what stands there can be cleared
    void Blank(CString& text, int start, int end) const;
    CString Fit(const CString& text) const;
};
