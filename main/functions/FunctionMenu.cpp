#include "main/functions/FunctionMenu.h"

#include "common/CMyPopup.h"
#include "main/CESMainDlg.h"

#include <numeric>

namespace {

constexpr std::size_t longestMenu = 18;  // with more items, each group but the last gets a menu of its own

}  // namespace

void ShowFunctionMenu(CESMainDlg& main, Place place, CPoint screen, const Caller& caller) {
    const std::vector<FunctionGroup> groups = FunctionsAt(place);
    std::vector<const Function*> items;
    const auto append = [&items](CMyPopup& menu, const FunctionGroup& group) {
        for (const Function& function : group.functions) {
            items.push_back(&function);
            menu.AppendItem(function.name, static_cast<UINT>(items.size()));
        }
    };
    const std::size_t count = std::accumulate(groups.begin(), groups.end(), std::size_t{0},
                                              [](std::size_t sum, const auto& group) { return sum + group.functions.size(); });

    CMyPopup menu;
    const bool isLong = count > longestMenu;
    for (const FunctionGroup& group : groups) {
        const bool isLast = &group == &groups.back();
        if (isLong && !isLast) {
            auto subMenu = std::make_unique<CMyPopup>();
            append(*subMenu, group);
            menu.AppendSubMenu(group.name, std::move(subMenu));
        } else {
            if (!items.empty()) menu.AppendSeparator();
            append(menu, group);
        }
    }
    const int chosen = menu.TrackPopup(screen.x, screen.y, &main);
    if (chosen > 0) main.OpenFunction(*items[chosen - 1], caller);
}
