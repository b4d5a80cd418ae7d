#pragma once

#include "platform/controls/CMenu.h"

// Private to the layer.
struct CMenu::Item {
    UINT flags = 0;
    UINT id = 0;
    CMenu* menu = nullptr;  // opened by the item
    CString text;
    std::uintptr_t data = 0;  // of an item that its menu draws

    bool Has(UINT flag) const { return flags & flag; }
    bool CanBeChosen() const { return !(flags & (MF_SEPARATOR | MF_GRAYED | MF_DISABLED)); }
};
