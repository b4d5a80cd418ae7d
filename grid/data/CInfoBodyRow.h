#pragma once

#include "platform/types.h"

#include <memory>
#include <string>
#include <vector>

// What few cells use lies outside the cell: lists have 100,000 rows and more.
struct CellExtras {
    std::string data;  // the real text of a password
    std::string tooltip;
    std::string code;          // of the chosen item, as several may have one text
    COLORREF back = CLR_NONE;  // none: the colour of the row's band
    int colourRow = -1;        // the text's colour in the colour table, -1: the cell's own
    bool enabled = true;
};

struct CInfoBodyCol {
    std::string text;
    COLORREF fore = 0;
    short check = 0;
    short image = 0;

    const CellExtras& Extras() const {
        static const CellExtras none;
        return m_extras ? *m_extras : none;
    }
    CellExtras& OwnExtras() {
        if (!m_extras) m_extras = std::make_unique<CellExtras>();
        return *m_extras;
    }

private:
    std::unique_ptr<CellExtras> m_extras;
};

struct CInfoBodyRow {
    std::vector<CInfoBodyCol> cells;
    std::string hiddenItem;  // the owner's key
    std::string codeItem;    // what a code drag carries
    std::string tooltip;
    short codeType = 0;
    bool wholeRowTooltip = false;
    bool isEdited = false;  // found again by it wherever the row goes
};
