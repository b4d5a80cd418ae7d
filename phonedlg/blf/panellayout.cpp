#include "phonedlg/blf/panellayout.h"

#include "common/pixels.h"
#include "phonedlg/Callbench.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int lamp = 52, mostInColumn = 5, leastColumns = 2, columnWidth = lampPanelWidth / leastColumns;
constexpr int bandHeight = 64, belowLamps = 6, lampStep = 108;  // of a window
constexpr int scrollBar = 17;
constexpr int barWidth = 70, barHeight = 76, rowStep = 62, columnStep = 72;

bool IsNear(int one, int other) {
    constexpr int reach = 20;
    return std::abs(one - other) < reach;
}

}  // namespace

PanelLayout LayOutPanel(PanelShape shape, int lamps, CSize room) {
    int width = barWidth, height = barHeight, inLine = lamps, contentWidth = 0;
    CRect page;
    // As many lines as it takes, all of the same length.
    const auto share = [&](int length, int step) {
        const int most = std::max(length / Pixels(step), 1), lines = std::max((lamps + most - 1) / most, 1);
        inLine = (lamps + lines - 1) / lines;
        return lines;
    };
    switch (shape) {
        case PanelShape::Window:
            inLine = std::clamp((room.cy - Pixels(bandHeight + belowLamps + scrollBar)) / Pixels(lampStep), 1, mostInColumn);
            contentWidth = columnWidth * std::max((lamps + inLine - 1) / inLine, leastColumns);
            width = std::clamp(room.cx / Pixels(columnWidth), leastColumns, contentWidth / columnWidth) * columnWidth;
            height = bandHeight + lampStep * inLine + belowLamps + (width < contentWidth ? scrollBar : 0);
            page = {0, bandHeight, width, height};
            break;
        case PanelShape::Row:
            height = barHeight * share(room.cx - Pixels(barWidth + 5), rowStep);
            width = barWidth + rowStep * inLine + 5;
            page = {barWidth, 0, width, height};
            break;
        case PanelShape::Column:
            width = barWidth * share(room.cy - Pixels(barHeight), columnStep);
            height = barHeight + columnStep * inLine;
            page = {0, barHeight, width, height};
            break;
    }
    const CRect band = shape == PanelShape::Row ? CRect(0, 0, barWidth, height) : CRect(0, 0, width, page.top);
    const auto onScreen = [](const CRect& area) { return PixelRect(area.left, area.top, area.Width(), area.Height()); };
    return {{Pixels(width), Pixels(height)}, onScreen(band), onScreen(page), std::max(inLine, 1), Pixels(contentWidth)};
}

CRect PlaceOfLamp(PanelShape shape, const LampPlace& place, int pageWidth, int lampsInLine) {
    const int line = place.index / lampsInLine, inLine = place.index % lampsInLine;
    switch (shape) {
        case PanelShape::Row:
            return PixelRect((place.isSpeedDial ? 10 : 12) + rowStep * inLine, (place.isSpeedDial ? 3 : 2) + barHeight * line, lamp,
                             lamp);
        case PanelShape::Column:
            return PixelRect(9 + barWidth * line, (place.isSpeedDial ? 4 : 2) + columnStep * inLine, lamp, lamp);
        default: break;
    }
    constexpr int fromRight = 63, top = 18;
    CRect rect = PixelRect(0, top + lampStep * inLine, lamp, lamp);
    rect.OffsetRect(pageWidth - Pixels(fromRight + columnWidth * line), 0);
    return rect;
}

CRect PlaceOfName(PanelShape shape, const CRect& lamp) {
    const bool isWindow = shape == PanelShape::Window;
    const int left = lamp.left - Pixels(6), top = lamp.bottom + (isWindow ? Pixels(5) : 0);
    return {left, top, left + Pixels(66), top + Pixels(isWindow ? 34 : 20)};
}

Landing LandPanel(PanelShape shape, const CRect& panel, const CRect& mainWindow, const CRect& monitor) {
    if (IsNear(panel.top, mainWindow.top)) {
        if (IsNear(panel.left, mainWindow.right)) return {{mainWindow.right, mainWindow.top}, DockSide::Right};
        if (IsNear(panel.right, mainWindow.left)) return {{mainWindow.left - panel.Width(), mainWindow.top}, DockSide::Left};
    }
    CPoint place(panel.left, panel.top);
    if (shape == PanelShape::Window) return {place};
    if (IsNear(panel.left, monitor.left)) place.x = monitor.left;
    if (IsNear(panel.right, monitor.right)) place.x = monitor.right - panel.Width();
    if (IsNear(panel.top, monitor.top)) place.y = monitor.top;
    if (IsNear(panel.bottom, monitor.bottom)) place.y = monitor.bottom - panel.Height();
    return {place};
}

CPoint PlaceOfDocked(DockSide dock, CSize panel, const CRect& mainWindow, const CRect& workArea) {
    const int top = std::max(std::min(mainWindow.top, workArea.bottom - panel.cy), workArea.top);
    const int along = std::max(std::min(mainWindow.left, workArea.right - panel.cx), workArea.left);
    const CPoint left(mainWindow.left - panel.cx, top), right(mainWindow.right, top);
    const CPoint above(along, mainWindow.top - panel.cy), below(along, mainWindow.bottom);
    const CPoint wanted = dock == DockSide::Left ? left : right, other = dock == DockSide::Left ? right : left;
    for (const CPoint place : {wanted, other, above, below}) {
        const CRect rect(place, panel);
        if ((rect & workArea) == rect) return place;
    }
    return {std::max(std::min(wanted.x, workArea.right - panel.cx), workArea.left), top};
}
