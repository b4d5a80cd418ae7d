#pragma once

#include "platform/text/CString.h"

#include <vector>

// Why somebody isn't at the desk, as colleagues see it.
struct AbsenceReason {
    CString name;
    int number = 0;  // 1 to 9, also of its picture; 1 is at work
};
const std::vector<AbsenceReason>& UsualAbsenceReasons();  // of a company that hasn't set its own
