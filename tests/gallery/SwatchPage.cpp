/*
 * Lays out named pictures or colours in rows on a window that scrolls by the wheel. Images and
 * Colours build the swatches, each with a function that paints it, and the constructor keeps them.
 * DrawSwatches places them for OnPaint and also gives OnMouseWheel the total height. Both share
 * m_scrolled: the wheel changes it within its limits, and the layout starts that much higher.
 */
#include "tests/gallery/SwatchPage.h"

#include "common/screen.h"
#include "drawing/CESMemDC.h"
#include "drawing/gdi/Paintkit.h"
#include "drawing/transparent.h"
#include "store/Ledgerbase.h"

#include <filesystem>
#include <set>

namespace {

constexpr int gap = 12, nameHeight = 14, narrowest = 64, wheelStep = 60;
const DialogForm form("", 620, 380, {});

}  // namespace

const MessageTable& SwatchPage::Table() {
    static const MessageTable table =
        MessageTable::After(CESBaseDlgEx::Table()).On(WM_PAINT, &SwatchPage::OnPaint).On(WM_MOUSEWHEEL, &SwatchPage::OnMouseWheel);
    return table;
}

SwatchPage::SwatchPage(const char* title, std::vector<Swatch> swatches) : CESBaseDlgEx(form), m_swatches(std::move(swatches)) {
    m_title = title;
}

std::vector<SwatchPage::Swatch> SwatchPage::Images() {
    CString folder;
    ESPATHGetImagePath(folder);
    // A directory is read in no certain order. The set sorts the names, and the stable sort by
    // height below keeps that order among pictures of equal height.
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder.GetString())) {
        if (file.path().extension() == ".bmp") names.insert(file.path().filename());
    }
    std::vector<Swatch> swatches;
    for (const std::string& name : names) {
        // The drawing function below holds a copy of this pointer, so the bitmap lives until the
        // last copy of its swatch is gone.
        const std::shared_ptr<CBitmap> bitmap(ESGDIGetBitmap(ImageForScreen(name.c_str())), GiveBack());
        BITMAP size;
        if (!bitmap || !bitmap->GetBitmap(&size)) continue;
        swatches.push_back({name.substr(0, name.rfind('.')).c_str(), CSize(size.bmWidth, size.bmHeight),
                            [bitmap](CDC& dc, const CRect& place) { DrawTransparentBitmap(dc, bitmap.get(), place); }});
    }
    std::stable_sort(swatches.begin(), swatches.end(), [](const Swatch& a, const Swatch& b) { return a.size.cy < b.size.cy; });
    return swatches;
}

std::vector<SwatchPage::Swatch> SwatchPage::Colours() {
    std::vector<Swatch> swatches;
    for (int row = 0; row < ESGDIGetColorCount(); ++row) {
        const COLORREF colour = ESGDIGetColor(static_cast<short>(row));
        swatches.push_back({CString::Formatted("%d", row), CSize(44, 20), [colour](CDC& dc, const CRect& place) {
                                dc.FillSolidRect(place, colour);
                                dc.Draw3dRect(place, 0xCCCCCC, 0xCCCCCC);
                            }});
    }
    return swatches;
}

void SwatchPage::OnPaint() {
    CPaintDC screen(this);
    const CRect client = GetClientRect();
    CSizedBitmap page;
    if (!page.EnsureSize(&screen, client.Width(), client.Height())) return;
    CESMemDC dc(&screen, &page, client.Width(), client.Height());
    dc.FillSolidRect(client, RGB(222, 230, 236));
    const SharedFont font(ESGDIGetDefaultFontSize(m_hWnd, nullptr, 8));
    // Declared after the font, so it is destroyed first, while the font still exists.
    Selected selected(dc, font.get());
    dc.SetBkMode(TRANSPARENT);
    DrawSwatches(dc);
}

// Draws from m_scrolled pixels above the top, and adds them again to the result, so the height
// returned does not depend on the scroll position.
int SwatchPage::DrawSwatches(CDC& dc) const {
    const int right = GetClientRect().right;
    int x = gap, y = gap - m_scrolled, rowHeight = 0;
    for (const Swatch& swatch : m_swatches) {
        const int width =
            std::max({narrowest, static_cast<int>(swatch.size.cx), static_cast<int>(dc.GetTextExtent(swatch.name).cx)});
        // With a right edge of 620 and swatches 64 wide, x runs 12, 88, up to 544; the ninth would
        // start at 620 and goes to the next row.
        if (x + width > right) {
            x = gap;
            y += rowHeight + gap;
            rowHeight = 0;
        }
        swatch.draw(dc, CRect(CPoint(x, y), swatch.size));
        dc.TextOut(x, y + swatch.size.cy + 2, swatch.name);
        x += width + gap;
        rowHeight = std::max(rowHeight, static_cast<int>(swatch.size.cy) + nameHeight);
    }
    return y + rowHeight + gap + m_scrolled;
}

void SwatchPage::OnMouseWheel(WPARAM keysAndTurn, LPARAM) {
    // Called here for the height alone; Invalidate below asks for a repaint at the new position.
    CClientDC dc(this);
    // Contents 900 high in a client area of 380 can scroll by 520. Contents that fit give 0, which
    // holds the page at the top.
    const int furthest = std::max(0, DrawSwatches(dc) - GetClientRect().Height());
    // The turn is the signed high word: 0xFF88 has to become -120, not 65416, or turning back
    // would scroll the wrong way.
    const int turn = static_cast<std::int16_t>(HIWORD(static_cast<LPARAM>(keysAndTurn)));
    m_scrolled = std::clamp(m_scrolled + (turn < 0 ? wheelStep : -wheelStep), 0, furthest);
    Invalidate();
}
