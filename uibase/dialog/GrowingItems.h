#pragma once

#include "platform/window/CWnd.h"

#include <vector>

// How much of its dialog's growth each edge of an item takes: 0 none, 1 all.
struct ItemGrowth {
    int item;
    double left = 0, top = 0, right = 0, bottom = 0;
};

// The items that go along when their dialog is resized. Its OnInitDialog calls Remember, its WM_SIZE then Follow.
class GrowingItems {
public:
    explicit GrowingItems(CWnd& dialog) : m_dialog(dialog) {}

    void Remember(std::vector<ItemGrowth> items);
    void Follow() const;

private:
    struct Place {
        ItemGrowth growth;
        CRect place;
    };

    CWnd& m_dialog;
    CSize m_size;
    std::vector<Place> m_items;
};
