#include "uibase/requests/AbsenceReasons.h"

const std::vector<AbsenceReason>& UsualAbsenceReasons() {
    static const std::vector<AbsenceReason> usual = {{"근무중", 1}, {"외근중", 2},         {"회의중", 3},
                                                     {"교육중", 4}, {"통화중(휴대폰)", 5}, {"수신거부(업무후처리)", 6},
                                                     {"식사중", 7}, {"휴식중", 8},         {"연차", 9}};
    return usual;
}
