#include "uibase/requests/LampOptions.h"

#include "common/formatting.h"
#include "store/Ledgerbase.h"
#include "transactions/busylamps.h"

#include <cstdlib>

void KeepCommonLampOptions(const TrReply& reply) {
    SetBLFScreen(std::atoi(reply.Text(tr3039::firstPage)));
    SetBLFClickAction(std::atoi(reply.Text(tr3039::clickAction)));
    SetBLFAlwaysOnTop(std::atoi(reply.Text(tr3039::onTop)));
    SetBLFPosition(reply.Text(tr3039::position));
    std::vector<CString> links;
    SplitString(reply.Text(tr3039::links), "|", links);
    constexpr void (*set[])(int) = {SetPopupToBLF, SetPopupToBLFAll, SetClickPeltaToBLF, SetClickBLFToPelta, SetClickToClose};
    for (std::size_t i = 0; i < std::size(set) && i < links.size(); ++i) set[i](std::atoi(links[i]));
}
