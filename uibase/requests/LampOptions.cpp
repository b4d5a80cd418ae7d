#include "uibase/requests/LampOptions.h"

#include "common/formatting.h"
#include "store/process.h"
#include "transactions/busylamps.h"

#include <cstdlib>

void KeepCommonLampOptions(const TrRow& options) {
    SetBLFScreen(std::atoi(options.Text(tr3039::firstPage)));
    SetBLFClickAction(std::atoi(options.Text(tr3039::clickAction)));
    SetBLFAlwaysOnTop(std::atoi(options.Text(tr3039::onTop)));
    SetBLFPosition(options.Text(tr3039::position));
    std::vector<CString> links;
    SplitString(options.Text(tr3039::links), "|", links);
    constexpr void (*set[])(int) = {SetPopupToBLF, SetPopupToBLFAll, SetClickPeltaToBLF, SetClickBLFToPelta, SetClickToClose};
    for (std::size_t i = 0; i < std::size(set) && i < links.size(); ++i) set[i](std::atoi(links[i]));
}

const std::vector<AbsenceReason>& UsualAbsenceReasons() {
    static const std::vector<AbsenceReason> usual = {{"근무중", 1}, {"외근중", 2},         {"회의중", 3},
                                                     {"교육중", 4}, {"통화중(휴대폰)", 5}, {"수신거부(업무후처리)", 6},
                                                     {"식사중", 7}, {"휴식중", 8},         {"연차", 9}};
    return usual;
}
