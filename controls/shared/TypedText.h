#pragma once

#include "platform/text/CString.h"

inline bool IsDigit(char character) {
    return character >= '0' && character <= '9';
}

// What a field shows, and its selection; without one, the caret stands at start.
struct TypedText {
    CString text;
    int start = 0;
    int end = 0;

    bool HasSelection() const { return start != end; }
    bool IsAllSelected() const { return start == 0 && end == text.GetLength(); }
    void MoveCaret(int place) { start = end = place; }
    void SelectAll() { start = 0, end = text.GetLength(); }
    bool operator==(const TypedText&) const = default;
};
