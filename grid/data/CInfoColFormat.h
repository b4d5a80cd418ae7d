#pragma once

#include "controls/shared/InputMask.h"
#include "grid/data/cells.h"
#include "grid/notifications.h"

#include <string>
#include <vector>

// How an edit column takes its text.
struct EditFormat {
    int limit = 0;
    bool number = false;
    int digits = 0;
    int decimals = 0;
    bool password = false;  // the cell shows stars and keeps the text as data
    bool upperCase = false;
    InputMask mask{};

    bool IsMasked() const { return mask.Length() > 0; }
};

struct ComboItem {
    std::string text;
    std::string code;
};

struct SortKey {
    int column;
    bool numeric;
};

// A column of the body: how its cells look and what can be done with them.
struct CInfoColFormat {
    CellKind kind = CellKind::Text;
    std::vector<int> aligns{2};  // taken in turn, row by row
    CellBorders borders;
    COLORREF back = CLR_NONE;
    bool visible = true;
    int rate = 20;  // percent of the grid's width
    int width = 0;

    bool toggles = false;  // a click toggles the check box; else only the owner sets it
    bool multiline = false;
    bool wraps = false;
    int editRow = -1;  // the only row that can be edited, -1: every row
    EditFormat edit;
    std::vector<ComboItem> items;
    std::string image;  // without "_u.bmp"
    int imageWidth = 0;
    int imageHeight = 0;

    // In the band's line mergeLine this column is as wide as mergeSpan columns.
    int mergeLine = 0;
    int mergeSpan = 1;
    int mergeFormat = 1;
    bool merged = false;  // covered by a column further left

    bool sortable = false;
    bool sortNumeric = false;
    SortState sortState = Unsorted;
    std::vector<SortKey> sortSubKeys;

    int ShownWidth() const { return visible ? width : 0; }
    int AlignOf(int row) const { return aligns[static_cast<std::size_t>(row) % aligns.size()]; }
    // The item with a text, that of the code if there are several; -1: none has it.
    int ItemOf(const std::string& text, const std::string& code) const {
        int found = -1;
        for (int i = static_cast<int>(items.size()) - 1; i >= 0; --i)
            if (items[i].text == text && (found < 0 || items[found].code != code)) found = i;
        return found;
    }
    void SetAlign(std::size_t index, int align) {
        if (index >= aligns.size()) aligns.resize(index + 1, 2);
        aligns[index] = align;
    }
};
