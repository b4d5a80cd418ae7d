#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

#include <vector>

// Pictures or colours in rows, each above its name. The wheel scrolls.
class SwatchPage : public CESBaseDlgEx {
public:
    struct Swatch {
        CString name;
        CSize size;
        std::function<void(CDC& dc, const CRect& place)> draw;
    };

    SwatchPage(const char* title, std::vector<Swatch> swatches);
    static std::vector<Swatch> Images();  // those of the installation, for this display's scale
    static std::vector<Swatch> Colours();

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnPaint();
    void OnMouseWheel(WPARAM keysAndTurn, LPARAM);
    int DrawSwatches(CDC& dc) const;  // the height of all

    std::vector<Swatch> m_swatches;
    int m_scrolled = 0;
};
