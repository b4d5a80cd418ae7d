#include "phonedlg/blf/panellayout.h"

#include "common/pixels.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int lamp = 52, inColumn = 5, columnWidth = 80, leastColumns = 2;
constexpr int bandHeight = 64, bodyHeight = 545, lampStep = 108;  // of a window
constexpr int barWidth = 70, barHeight = 76, rowStep = 62, columnStep = 72;

bool IsNear(int one, int other) {
    constexpr int reach = 20;
    return std::abs(one - other) < reach;
}

}  // namespace

PanelLayout LayOutPanel(PanelShape shape, int lamps) {
    int width = barWidth, height = barHeight;
    CRect page;
    switch (shape) {
        case PanelShape::Window:
            width = columnWidth * std::max((lamps + inColumn - 1) / inColumn, leastColumns);
            height = bandHeight + bodyHeight + 1;
            page = {0, bandHeight, width, height};
            break;
        case PanelShape::Row:
            width = barWidth + rowStep * lamps + 5;
            page = {barWidth, 0, width, height};
            break;
        case PanelShape::Column:
            height = barHeight + columnStep * lamps;
            page = {0, barHeight, width, height};
            break;
    }
    const CRect band = shape == PanelShape::Window ? CRect(0, 0, width, bandHeight) : CRect(0, 0, barWidth, barHeight);
    const auto onScreen = [](const CRect& area) { return PixelRect(area.left, area.top, area.Width(), area.Height()); };
    return {{Pixels(width), Pixels(height)}, onScreen(band), onScreen(page)};
}

CRect PlaceOfLamp(PanelShape shape, int index, int pageWidth, bool isSpeedDial) {
    switch (shape) {
        case PanelShape::Row: return PixelRect((isSpeedDial ? 10 : 12) + rowStep * index, isSpeedDial ? 3 : 2, lamp, lamp);
        case PanelShape::Column: return PixelRect(9, (isSpeedDial ? 4 : 2) + columnStep * index, lamp, lamp);
        default: break;
    }
    constexpr int fromRight = 63, top = 18;
    const int column = index / inColumn, row = index % inColumn;
    CRect place = PixelRect(0, top + lampStep * row, lamp, lamp);
    place.OffsetRect(pageWidth - Pixels(fromRight + columnWidth * column), 0);
    return place;
}

CRect PlaceOfName(PanelShape shape, const CRect& lamp) {
    const bool isWindow = shape == PanelShape::Window;
    const int left = lamp.left - Pixels(6), top = lamp.bottom + (isWindow ? Pixels(5) : 0);
    return {left, top, left + Pixels(66), top + Pixels(isWindow ? 34 : 20)};
}

Landing LandPanel(PanelShape shape, const CRect& panel, const CRect& mainWindow, const CRect& monitor) {
    if (IsNear(panel.top, mainWindow.top)) {
        if (IsNear(panel.left, mainWindow.right)) return {{mainWindow.right, mainWindow.top}, true};
        if (IsNear(panel.right, mainWindow.left)) return {{mainWindow.left - panel.Width(), mainWindow.top}, true};
    }
    CPoint place(panel.left, panel.top);
    if (shape == PanelShape::Window) return {place};
    if (IsNear(panel.left, monitor.left)) place.x = monitor.left;
    if (IsNear(panel.right, monitor.right)) place.x = monitor.right - panel.Width();
    if (IsNear(panel.top, monitor.top)) place.y = monitor.top;
    if (IsNear(panel.bottom, monitor.bottom)) place.y = monitor.bottom - panel.Height();
    return {place};
}

CPoint PlaceBeside(const CRect& mainWindow, int panelWidth, int leftTaskbar) {
    const int left = mainWindow.left - panelWidth;
    return {left - leftTaskbar < 0 ? mainWindow.right : left, mainWindow.top};
}
