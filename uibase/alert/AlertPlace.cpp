#include "uibase/alert/AlertPlace.h"

#include "store/Ledgerbase.h"
#include "uibase/alert/AlertWindow.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>

namespace {

CRect Screen() {
    return GetWorkArea(GetMainFrame() ? CRect(GetMainFrame()->GetWindowRect()).CenterPoint() : CPoint());
}

// Between two, and to the screen's edge.
int Distance() {
    return alertlook::Scaled(8);
}

// Behind others, which have taken so much of the height.
CPoint PlaceBehind(AlertPlace place, CSize size, int taken) {
    const CRect screen = Screen();
    const CPoint middle(screen.CenterPoint().x - size.cx / 2, screen.CenterPoint().y - size.cy / 2);
    const int left = screen.left + Distance(), right = screen.right - Distance() - size.cx;
    const int top = screen.top + taken, bottom = screen.bottom - taken - size.cy;
    switch (place) {
        case AlertPlace::LeftBottom: return {left, bottom};
        case AlertPlace::RightTop: return {right, top};
        case AlertPlace::LeftTop: return {left, top};
        case AlertPlace::Centre: return {middle.x, middle.y + taken - Distance()};
        case AlertPlace::MiddleBottom: return {middle.x, bottom};
        default: return {right, bottom};
    }
}

std::vector<CRect> PlacesOfOthers(const AlertWindow& alert) {
    std::vector<CRect> places;
    for (const CWnd* window = alert.GetWindow(GW_HWNDFIRST); window; window = window->GetWindow(GW_HWNDNEXT)) {
        if (window == &alert || window->GetClassName() != alertClass || !window->IsWindowVisible()) continue;
        CRect place = window->GetWindowRect();
        place.InflateRect(Distance() - 1, Distance() - 1);
        places.push_back(place);
    }
    return places;
}

}  // namespace

CPoint PlaceOfAlert(AlertPlace place, CSize size) {
    return PlaceBehind(place, size, Distance());
}

std::optional<CPoint> FreePlaceOfAlert(AlertPlace place, const AlertWindow& alert) {
    const CSize size = CRect(alert.GetWindowRect()).Size();
    const CRect screen = Screen();
    const std::vector<CRect> others = PlacesOfOthers(alert);
    for (int taken = Distance(); taken + size.cy < screen.Height(); ++taken) {
        const CRect wanted(PlaceBehind(place, size, taken), size);
        if (wanted.bottom > screen.bottom) break;
        const auto isTaken = [&](const CRect& other) { return !(wanted & other).IsRectEmpty(); };
        if (std::ranges::none_of(others, isTaken)) return wanted.TopLeft();
    }
    return {};
}
