#include "commondlg/lists/smallscreen.h"

#include "platform/window/sizing.h"

#include <algorithm>

void FitAroundList(CWnd& dialog, int list, const std::vector<ItemGrowth>& otherwise) {
    const int listEnd = dialog.GetDlgItem(list)->GetWindowRect().bottom, middle = dialog.GetWindowRect().CenterPoint().x;
    std::vector<ItemGrowth> items = otherwise;
    for (const CWnd* item = dialog.GetWindow(GW_CHILD); item; item = item->GetWindow(GW_HWNDNEXT)) {
        const CRect place = item->GetWindowRect();
        const int id = item->GetDlgCtrlID();
        if (std::ranges::find(otherwise, id, &ItemGrowth::item) != otherwise.end()) continue;
        if (place.bottom >= listEnd)
            items.push_back({id, 0, place.top < listEnd ? 0.0 : 1.0, 1, 1});
        else if (place.left > middle)
            items.push_back({id, 1, 0, 1, 0});
    }
    GrowingItems growing(dialog);
    growing.Remember(std::move(items));
    FitIntoScreen(dialog);
    growing.Follow();
}
