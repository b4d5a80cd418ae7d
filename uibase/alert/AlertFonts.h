#pragma once

#include "drawing/holders.h"

#include <map>

// Those that a pop-up draws with. Kept, so that the next one shows at once.
class AlertFonts {
public:
    CFont* Font(int points, int weight = FW_NORMAL) const;

private:
    mutable std::map<std::pair<int, int>, SharedFont> m_fonts;
};
