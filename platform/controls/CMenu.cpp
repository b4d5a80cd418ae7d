#include "platform/controls/CMenu.h"

#include "platform/inside/controls/MenuItem.h"
#include "platform/inside/controls/MenuTracker.h"
#include "platform/inside/window/WindowTree.h"

#include <algorithm>
#include <optional>

CMenu::CMenu() = default;
CMenu::~CMenu() = default;

BOOL CMenu::CreatePopupMenu() {
    m_items.clear();
    return TRUE;
}

BOOL CMenu::DestroyMenu() {
    m_items.clear();
    return TRUE;
}

BOOL CMenu::AppendMenu(UINT flags, std::uintptr_t idOrSubMenu, const char* text) {
    auto item = std::make_unique<Item>();
    item->flags = flags;
    if (flags & MF_POPUP)
        item->menu = reinterpret_cast<CMenu*>(idOrSubMenu);
    else
        item->id = static_cast<UINT>(idOrSubMenu);
    if (flags & MF_OWNERDRAW)
        item->data = reinterpret_cast<std::uintptr_t>(text);
    else
        item->text = text;
    m_items.push_back(std::move(item));
    return TRUE;
}

BOOL CMenu::RemoveMenu(UINT position, UINT flags) {
    const Item* item = Find(position, flags);
    if (item && std::erase_if(m_items, [&](const auto& each) { return each.get() == item; })) return TRUE;
    return std::any_of(m_items.begin(), m_items.end(),
                       [&](const auto& each) { return item && each->menu && each->menu->RemoveMenu(position, flags); });
}

int CMenu::GetMenuItemCount() const {
    return static_cast<int>(m_items.size());
}

int CMenu::TrackPopupMenu(UINT flags, int x, int y, CWnd* owner) {
    const HWND window = owner ? owner->m_hWnd : nullptr;
    std::optional<WindowTree::Answering> tracking;  // the menu may be a part of its owner
    if (Window* found = WindowTree::Find(window)) tracking.emplace(*found);
    const int chosen = MenuTracker(*this, flags, CPoint(x, y)).Run(window);
    if (flags & TPM_RETURNCMD) return chosen;
    if (chosen && !(flags & TPM_NONOTIFY)) PostMessage(window, WM_COMMAND, static_cast<WPARAM>(chosen));
    return TRUE;
}

void CMenu::DrawItem(DRAWITEMSTRUCT*) {}

void CMenu::MeasureItem(MEASUREITEMSTRUCT*) {}

CMenu::Item* CMenu::Find(UINT wanted, UINT flags) {
    if (flags & MF_BYPOSITION) return wanted < m_items.size() ? m_items[wanted].get() : nullptr;
    for (const auto& item : m_items) {
        if (item->menu) {
            if (Item* inside = item->menu->Find(wanted, flags)) return inside;
        } else if (item->id == wanted) {
            return item.get();
        }
    }
    return nullptr;
}
