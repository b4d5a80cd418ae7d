#pragma once

#include "transactions/TrReply.h"

#include <vector>

// Puts the common options of the busy-lamp panel into the store, as a tr3039 reply has them.
void KeepCommonLampOptions(const TrRow& options);

// Why somebody isn't at the desk, as colleagues see it.
struct AbsenceReason {
    CString name;
    int number = 0;  // 1 to 9, also of its picture; 1 is at work
};
const std::vector<AbsenceReason>& UsualAbsenceReasons();  // of a company that hasn't set its own
