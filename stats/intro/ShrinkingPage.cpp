#include "stats/intro/ShrinkingPage.h"

#include <algorithm>

const MessageTable& ShrinkingPage::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table()).On(WM_SIZE, &ShrinkingPage::OnSize);
    return table;
}

void ShrinkingPage::RememberPlaces() {
    m_wanted = GetClientRect().Size();
    for (CWnd* item = GetWindow(GW_CHILD); item; item = item->GetWindow(GW_HWNDNEXT)) {
        CRect place = item->GetWindowRect();
        ScreenToClient(place);
        m_places.emplace_back(item, place);
    }
}

void ShrinkingPage::OnSize(UINT, int width, int height) {
    Default();
    const int share =
        std::min({1000, MulDiv(1000, width, std::max(m_wanted.cx, 1)), MulDiv(1000, height, std::max(m_wanted.cy, 1))});
    const auto shrunk = [share](int length) { return MulDiv(length, share, 1000); };
    for (const auto& [item, place] : m_places)
        item->MoveWindow(shrunk(place.left), shrunk(place.top), shrunk(place.Width()), shrunk(place.Height()));
}
