#include "uibase/dialog/GrowingItems.h"

#include <cmath>

void GrowingItems::Remember(std::vector<ItemGrowth> items) {
    m_size = m_dialog.GetClientRect().Size();
    m_items.clear();
    for (const ItemGrowth& growth : items) {
        CRect place = m_dialog.GetDlgItem(growth.item)->GetWindowRect();
        m_dialog.ScreenToClient(place);
        m_items.push_back({growth, place});
    }
}

void GrowingItems::Follow() const {
    const CSize size = m_dialog.GetClientRect().Size();
    const auto wider = [&](double share) { return static_cast<int>(std::lround(share * (size.cx - m_size.cx))); };
    const auto higher = [&](double share) { return static_cast<int>(std::lround(share * (size.cy - m_size.cy))); };
    for (const auto& [growth, place] : m_items)
        m_dialog.GetDlgItem(growth.item)
            ->MoveWindow(CRect(place.left + wider(growth.left), place.top + higher(growth.top), place.right + wider(growth.right),
                               place.bottom + higher(growth.bottom)));
}
