#include "platform/inside/window/painting.h"
#include "platform/window/CWnd.h"
#include "platform/window/PlaceOnScreen.h"

#include <QApplication>
#include <QScreen>
#include <QStyle>

namespace {

const QScreen* ScreenNear(POINT place) {
    const QPoint point(place.x, place.y);
    if (const QScreen* screen = QGuiApplication::screenAt(point)) return screen;
    const QScreen* nearest = QGuiApplication::primaryScreen();
    int distance = INT_MAX;
    for (const QScreen* screen : QGuiApplication::screens()) {
        const QRect area = screen->geometry();
        const QPoint inside(std::clamp(point.x(), area.left(), area.right()), std::clamp(point.y(), area.top(), area.bottom()));
        const int away = (point - inside).manhattanLength();
        if (away >= distance) continue;
        distance = away;
        nearest = screen;
    }
    return nearest;
}

COLORREF ColourFrom(const QColor& colour) {
    return RGB(colour.red(), colour.green(), colour.blue());
}

}  // namespace

CRect GetWorkArea(POINT place) {
    return RectOf(ScreenNear(place)->availableGeometry());
}

CRect GetMonitorRect(POINT place) {
    return RectOf(ScreenNear(place)->geometry());
}

CPoint PlaceOnScreen(const CRect& window) {
    const CRect screen = GetWorkArea(window.CenterPoint());
    return {std::max(std::min(window.left, screen.right - window.Width()), screen.left),
            std::max(std::min(window.top, screen.bottom - window.Height()), screen.top)};
}

int GetScreenDpi() {
    const qreal dpi = QGuiApplication::primaryScreen()->logicalDotsPerInchX();
    return dpi >= 132 ? 144 : dpi >= 108 ? 120 : 96;
}

int GetSystemMetrics(int metric) {
    const QRect screen = QGuiApplication::primaryScreen()->geometry(),
                desktop = QGuiApplication::primaryScreen()->virtualGeometry();
    switch (metric) {
        case SM_CXSCREEN: return screen.width();
        case SM_CYSCREEN: return screen.height();
        case SM_CXVIRTUALSCREEN: return desktop.width();
        case SM_CYVIRTUALSCREEN: return desktop.height();
        case SM_CXVSCROLL:
        case SM_CYHSCROLL: return MulDiv(17, GetScreenDpi(), 96);
        case SM_CYCAPTION: return MulDiv(23, GetScreenDpi(), 96);
        case SM_CYMENU: return MulDiv(20, GetScreenDpi(), 96);
        case SM_CXBORDER: return 1;
        case SM_CXDOUBLECLK:
        case SM_CYDOUBLECLK:
        case SM_CXDRAG:
        case SM_CYDRAG: return 4;
        default: return 0;
    }
}

COLORREF GetSysColor(int which) {
    const QPalette palette = QApplication::palette();
    switch (which) {
        case COLOR_WINDOW: return ColourFrom(palette.color(QPalette::Base));
        case COLOR_WINDOWTEXT: return ColourFrom(palette.color(QPalette::Text));
        case COLOR_HIGHLIGHT: return ColourFrom(palette.color(QPalette::Highlight));
        case COLOR_HIGHLIGHTTEXT: return ColourFrom(palette.color(QPalette::HighlightedText));
        case COLOR_BTNFACE: return ColourFrom(palette.color(QPalette::Window));
        case COLOR_GRAYTEXT: return ColourFrom(palette.color(QPalette::Disabled, QPalette::Text));
        case COLOR_BTNTEXT: return ColourFrom(palette.color(QPalette::ButtonText));
        case COLOR_INFOTEXT: return ColourFrom(palette.color(QPalette::ToolTipText));
        case COLOR_INFOBK: return ColourFrom(palette.color(QPalette::ToolTipBase));
        default: return RGB(0, 0, 0);
    }
}

void MessageBeep(UINT) {
    QApplication::beep();
}
