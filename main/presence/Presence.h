#pragma once

#include "platform/text/CString.h"

#include <vector>

class CESMainDlg;

// Whether the user is at work, as colleagues see it on their busy lamps.

struct AbsenceReason {
    CString name;
    int number = 0;  // 1 to 9, also of its picture; 1 is at work
};
constexpr int atWork = 1, away = 10;  // away: nobody has touched the computer for a while

// Those of the company; none: the usual ones.
void SetAbsenceReasons(std::vector<AbsenceReason> reasons);
const std::vector<AbsenceReason>& AbsenceReasons();

void ReportPresence(int number);  // to the server
