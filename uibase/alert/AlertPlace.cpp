#include "uibase/alert/AlertPlace.h"

#include "store/Ledgerbase.h"
#include "uibase/alert/AlertWindow.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>
#include <optional>
#include <ranges>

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

// The newest first.
std::vector<AlertWindow*> AlertsBeside(const CWnd& window) {
    std::vector<AlertWindow*> alerts;
    for (CWnd* each = window.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT)) {
        auto* const alert = each->IsWindowVisible() ? dynamic_cast<AlertWindow*>(each) : nullptr;
        if (alert && alert != &window) alerts.push_back(alert);
    }
    return alerts;
}

// Aside: pixels from where they usually stand.
std::optional<CPoint> FreePlace(AlertPlace place, CSize size, const std::vector<AlertWindow*>& others, int aside = 0) {
    const CRect screen = Screen();
    const auto isTaken = [&](const CRect& wanted) {
        return std::ranges::any_of(others, [&](const AlertWindow* other) {
            CRect taken = other->GetWindowRect();
            taken.InflateRect(Distance() - 1, Distance() - 1);
            return !(wanted & taken).IsRectEmpty();
        });
    };
    for (int taken = Distance(); taken + size.cy < screen.Height(); ++taken) {
        const CRect wanted(PlaceBehind(place, size, taken) + CPoint(aside, 0), size);
        if (wanted.bottom > screen.bottom) break;
        if (!isTaken(wanted)) return wanted.TopLeft();
    }
    return {};
}

// Another row of them, further into the screen.
std::optional<CPoint> FreePlaceAside(AlertPlace place, CSize size, const std::vector<AlertWindow*>& others) {
    const bool isLeft = place == AlertPlace::LeftBottom || place == AlertPlace::LeftTop;
    const int step = (size.cx + Distance()) * (isLeft ? 1 : -1), first = PlaceBehind(place, size, Distance()).x;
    for (int aside = step; first + aside >= Screen().left && first + aside + size.cx <= Screen().right; aside += step)
        if (const std::optional<CPoint> free = FreePlace(place, size, others, aside)) return free;
    return {};
}

}  // namespace

AlertPlace PlaceOfCalls(const CString& userId) {
    switch (GetReceptionPopupPosition(userId)) {
        case 2: return AlertPlace::LeftBottom;
        case 3: return AlertPlace::RightTop;
        case 4: return AlertPlace::LeftTop;
        case 5: return AlertPlace::Centre;
        default: return AlertPlace::RightBottom;
    }
}

CRect RoomBesideCalls() {
    CRect room = Screen();
    const int taken = alertlook::Scaled(AlertLookFor('L').width) + 2 * Distance();
    const AlertPlace place = PlaceOfCalls(GetCurrentID());
    if (place == AlertPlace::LeftBottom || place == AlertPlace::LeftTop)
        room.left += taken;
    else
        room.right -= taken;
    return room;
}

int CoveredByAlerts(const CWnd& window, int height) {
    CRect part = window.GetWindowRect();
    part.bottom = part.top + height;
    int covered = 0;
    for (const AlertWindow* alert : AlertsBeside(window)) {
        const CRect place = alert->GetWindowRect();
        const bool isOnTheRight = !(place & part).IsRectEmpty() && place.CenterPoint().x > part.CenterPoint().x;
        if (isOnTheRight) covered = std::max(covered, part.right - place.left + Distance());
    }
    return covered;
}

CRect ClearOfAlerts(const CWnd& window, CRect place) {
    const CRect screen = Screen();
    const int middle = screen.CenterPoint().x;
    for (const AlertWindow* alert : AlertsBeside(window)) {
        const CRect taken = alert->GetWindowRect();
        if ((taken & place).IsRectEmpty()) continue;
        const bool isOnTheRight = taken.CenterPoint().x > middle;
        const int left = isOnTheRight ? taken.left - Distance() - place.Width() : taken.right + Distance();
        if (left >= screen.left && left + place.Width() <= screen.right) place = CRect(CPoint(left, place.top), place.Size());
    }
    return place;
}

void RaiseAlerts(const CWnd& window) {
    const std::vector<AlertWindow*> alerts = AlertsBeside(window);
    for (AlertWindow* alert : alerts | std::views::reverse)
        alert->SetWindowPos(&CWnd::wndTopMost, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
}

CPoint MakeRoomForAlert(AlertPlace place, const AlertWindow& alert) {
    const CSize size = CRect(alert.GetWindowRect()).Size();
    std::vector<AlertWindow*> others = AlertsBeside(alert);
    while (true) {
        if (const std::optional<CPoint> free = FreePlace(place, size, others)) return *free;
        const auto least = std::ranges::min_element(others.rbegin(), others.rend(), {}, &AlertWindow::Matters);
        const bool givesWay =
            least != others.rend() && (*least)->Matters() != AlertMatters::OwnCall && !(alert.Matters() < (*least)->Matters());
        if (!givesWay) return FreePlaceAside(place, size, others).value_or(PlaceBehind(place, size, Distance()));
        (*least)->CloseAsUser();
        others.erase(std::prev(least.base()));
    }
}
