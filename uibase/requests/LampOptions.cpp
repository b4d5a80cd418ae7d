#include "uibase/requests/LampOptions.h"

#include "common/formatting.h"
#include "store/process.h"
#include "transactions/busylamps.h"

#include <algorithm>
#include <cstdlib>

namespace {

FixedText<1> OneOfThree(int choice) {
    return CString::Formatted("%d", std::clamp(choice, 0, 2)).GetString();
}

}  // namespace

LampOptions LampOptions::Kept() {
    return {.firstPage = OneOfThree(GetBLFScreen()),
            .clickAction = OneOfThree(GetBLFClickAction()),
            .isOnTop = GetBLFAlwaysOnTop() == 1,
            .links = {GetPopupToBLF() == 1, GetPopupToBLFAll() == 1, GetClickPeltaToBLF() == 1, GetClickBLFToPelta() == 1,
                      GetClickToClose() == 1}};
}

LampOptions LampOptions::Read(const TrRow& saved) {
    LampOptions options = Kept();
    const auto has = [&](Field field) { return !saved.Text(field).IsEmpty(); };
    if (has(tr3039::firstPage)) options.firstPage = OneOfThree(saved.Number(tr3039::firstPage));
    if (has(tr3039::clickAction)) options.clickAction = OneOfThree(saved.Number(tr3039::clickAction));
    if (has(tr3039::onTop)) options.isOnTop = saved.Number(tr3039::onTop) == 1;
    std::vector<CString> links;
    SplitString(saved.Text(tr3039::links), "|", links);
    for (std::size_t i = 0; i < std::min(links.size(), options.links.size()); ++i) options.links[i] = links[i] == "1";
    return options;
}

void LampOptions::Keep() const {
    SetBLFScreen(std::atoi(firstPage.Text()));
    SetBLFClickAction(std::atoi(clickAction.Text()));
    SetBLFAlwaysOnTop(isOnTop);
    constexpr void (*set[])(int) = {SetPopupToBLF, SetPopupToBLFAll, SetClickPeltaToBLF, SetClickBLFToPelta, SetClickToClose};
    for (std::size_t i = 0; i < links.size(); ++i) set[i](links[i]);
}

void LampOptions::Write(TrRequest& request) const {
    request.Text(tr3039::label, "환경설정(공통)").Text(tr3039::position, GetBLFPosition());
    request.Text(tr3039::firstPage, firstPage.Text()).Text(tr3039::clickAction, clickAction.Text());
    request.Text(tr3039::onTop, isOnTop ? "1" : "0").Text(tr3039::links, Links());
}

CString LampOptions::Links() const {
    return CString::Formatted("%d|%d|%d|%d|%d", links[0], links[1], links[2], links[3], links[4]);
}
