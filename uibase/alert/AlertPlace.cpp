/*
 * Finds places for call pop-ups in the work area and settles who gives way when windows and
 * pop-ups meet. PlaceBehind turns a corner and a height already taken into a point, FreePlace
 * raises that height until nothing is in the way, and FreePlaceAside repeats this in further
 * columns. What is taken is read from the sibling windows at each call, in their z-order, so no
 * list has to be kept up to date. MakeRoomForAlert may close other pop-ups, UncoverButtons sends
 * them aside, and StandClear moves a window away from them.
 */
#include "uibase/alert/AlertPlace.h"

#include "store/options/alerts.h"
#include "store/process.h"
#include "store/users.h"
#include "uibase/alert/AlertWindow.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <ranges>

namespace {

CRect Screen() {
    return GetWorkArea(GetMainFrame() ? CRect(GetMainFrame()->GetWindowRect()).CenterPoint() : CPoint());
}

// Between two pop-ups, and from them to the screen's edge.
int Distance() {
    return alertlook::Scaled(8);
}

// Where the next pop-up stands when others have taken so much of the height.
CPoint PlaceBehind(AlertPlace place, CSize size, int taken) {
    const CRect screen = Screen();
    const CPoint middle(screen.CenterPoint().x - size.cx / 2, screen.CenterPoint().y - size.cy / 2);
    const int left = screen.left + Distance(), right = screen.right - Distance() - size.cx;
    // taken includes the distance to the edge. In a work area from 0 to 1040, with 8 taken and a
    // height of 206, top is 8 and bottom is 826.
    const int top = screen.top + taken, bottom = screen.bottom - taken - size.cy;
    switch (place) {
        case AlertPlace::LeftBottom: return {left, bottom};
        case AlertPlace::RightTop: return {right, top};
        case AlertPlace::LeftTop: return {left, top};
        // Grows downwards. The first pop-up has just Distance() taken and so stands exactly in the
        // middle.
        case AlertPlace::Centre: return {middle.x, middle.y + taken - Distance()};
        case AlertPlace::MiddleBottom: return {middle.x, bottom};
        default: return {right, bottom};
    }
}

// The newest first.
std::vector<AlertWindow*> AlertsBeside(const CWnd& window) {
    std::vector<AlertWindow*> alerts;
    // Goes from the top of the z-order down. The newest come first only as long as RaiseAlerts
    // keeps their order.
    for (CWnd* each = window.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT)) {
        auto* const alert = each->IsWindowVisible() ? dynamic_cast<AlertWindow*>(each) : nullptr;
        if (alert && alert != &window) alerts.push_back(alert);
    }
    return alerts;
}

// Pop-ups belong into their corner: of the main window, which is large, they leave only the menu free, as it has all functions.
std::vector<CRect> ButtonsOf(const CWnd& window) {
    const CWnd* const menu = &window == GetMainFrame() ? window.GetDlgItem(mainMenuButton) : nullptr;
    if (menu) return {menu->GetWindowRect()};
    // A main window without the menu button, or a window that isn't a CESBaseDlgEx, has nothing to
    // keep clear.
    const auto* const dialog = &window == GetMainFrame() ? nullptr : dynamic_cast<const CESBaseDlgEx*>(&window);
    return dialog ? dialog->PlacesToPress() : std::vector<CRect>();
}

// Of the windows beside it that can be seen. A dialog that is always on top counts as a whole, whatever has opened after it.
std::vector<CRect> ButtonsBeside(const CWnd& window) {
    // The window itself is not left out, as UncoverButtons needs its buttons too.
    std::vector<CRect> buttons, windows;
    // The middle decides: a button that is covered only at its edge still counts. windows holds
    // just those higher in the z-order than the one being looked at.
    const auto isHidden = [&](const CRect& button) {
        return std::ranges::any_of(windows, [&](const CRect& above) { return above.PtInRect(button.CenterPoint()); });
    };
    for (const CWnd* each = window.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT)) {
        if (!each->IsWindowVisible() || each->IsIconic() || dynamic_cast<const AlertWindow*>(each)) continue;
        const bool isOnTop = each != GetMainFrame() && (each->GetExStyle() & WS_EX_TOPMOST);
        if (isOnTop && dynamic_cast<const CESBaseDlgEx*>(each)) buttons.push_back(each->GetWindowRect());
        // Must come before the window's own rectangle is added, or it would hide its own buttons.
        std::ranges::remove_copy_if(ButtonsOf(*each), std::back_inserter(buttons), isHidden);
        windows.push_back(each->GetWindowRect());
    }
    return buttons;
}

std::vector<CRect> PlacesOf(const std::vector<AlertWindow*>& alerts) {
    std::vector<CRect> places;
    for (const AlertWindow* alert : alerts) {
        places.push_back(alert->GetWindowRect());
        // One less than the distance, so that columns exactly Distance() apart count as clear:
        // with 8, each side grows by 7.
        places.back().InflateRect(Distance() - 1, Distance() - 1);
    }
    return places;
}

bool IsClear(const CRect& place, const std::vector<CRect>& taken) {
    // Rectangles that only touch have an empty intersection and are clear; so is any place when
    // nothing is taken.
    return std::ranges::all_of(taken, [&](const CRect& each) { return (place & each).IsRectEmpty(); });
}

// Aside: pixels from where they usually stand.
std::optional<CPoint> FreePlace(AlertPlace place, CSize size, const std::vector<CRect>& taken, int aside = 0) {
    const CRect screen = Screen();
    // Pixel by pixel away from the starting edge, so the first hit is the free place nearest to
    // it.
    for (int height = Distance(); height + size.cy < screen.Height(); ++height) {
        const CRect wanted(PlaceBehind(place, size, height) + CPoint(aside, 0), size);
        // Only Centre gets here, as it starts in the middle and reaches the lower edge before the
        // height is used up.
        if (wanted.bottom > screen.bottom) break;
        if (IsClear(wanted, taken)) return wanted.TopLeft();
    }
    return {};
}

// A place in a further column of pop-ups, nearer to the middle of the screen.
std::optional<CPoint> FreePlaceAside(AlertPlace place, CSize size, const std::vector<CRect>& taken) {
    const bool isLeft = place == AlertPlace::LeftBottom || place == AlertPlace::LeftTop;
    const int step = (size.cx + Distance()) * (isLeft ? 1 : -1), first = PlaceBehind(place, size, Distance()).x;
    // Starts one step aside, as the callers have tried the usual column. With a width of 342 and a
    // distance of 8 on a screen from 0 to 1920, the right column is at 1570 and the further ones
    // at 1220, 870, 520 and 170.
    for (int aside = step; first + aside >= Screen().left && first + aside + size.cx <= Screen().right; aside += step)
        if (const std::optional<CPoint> free = FreePlace(place, size, taken, aside)) return free;
    return {};
}

struct Obstacle {
    CRect place;
    int weight;
};

// What would stand over the window counts more than what it would cover.
std::vector<Obstacle> ObstaclesFor(const CWnd& window) {
    constexpr int above = 3, below = 1;
    std::vector<Obstacle> obstacles;
    for (const CRect& alert : PlacesOf(AlertsBeside(window))) obstacles.push_back({alert, above});
    // Without a pop-up, the place where the next one would appear is kept free instead.
    if (obstacles.empty()) obstacles.push_back({PlaceOfNextCall(), above});
    // A lamp panel that is always on top would cover the window and weighs as much as a pop-up;
    // another one weighs less.
    for (const CWnd* each = window.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT))
        if (each->IsWindowVisible() && each->GetClassName() == lampPanelClass)
            obstacles.push_back({each->GetWindowRect(), each->GetExStyle() & WS_EX_TOPMOST ? above : below});
    return obstacles;
}

long long Overlap(const CRect& place, const std::vector<Obstacle>& obstacles) {
    long long sum = 0;
    for (const Obstacle& each : obstacles) {
        const CRect common = place & each.place;
        // Area times weight: 100 by 50 pixels under a pop-up count 15000, over an ordinary lamp
        // panel 5000. An empty intersection adds 0.
        sum += static_cast<long long>(each.weight) * common.Width() * common.Height();
    }
    return sum;
}

}  // namespace

AlertPlace PlaceOfCalls(const CString& userId) {
    // The numbers are those of PopupPositionCode; its 0 and anything unknown mean the right bottom
    // corner.
    switch (GetReceptionPopupPosition(userId)) {
        case 2: return AlertPlace::LeftBottom;
        case 3: return AlertPlace::RightTop;
        case 4: return AlertPlace::LeftTop;
        case 5: return AlertPlace::Centre;
        default: return AlertPlace::RightBottom;
    }
}

// The first place in the user's corner, whether or not something stands there already.
CRect PlaceOfNextCall() {
    const AlertLook& look = AlertLookFor(static_cast<char>(GetReceptionSize(GetCurrentID())));
    const CSize size(alertlook::Scaled(look.width), alertlook::Scaled(look.height));
    return {PlaceBehind(PlaceOfCalls(GetCurrentID()), size, Distance()), size};
}

// Prefers the usual column to a further one. Empty if every column has a pop-up or a button in the
// way; then the caller decides.
std::optional<CPoint> PlaceBesideButtons(AlertPlace place, const AlertWindow& alert) {
    const CSize size = CRect(alert.GetWindowRect()).Size();
    std::vector<CRect> taken = PlacesOf(AlertsBeside(alert));
    std::ranges::copy(ButtonsBeside(alert), std::back_inserter(taken));
    const std::optional<CPoint> free = FreePlace(place, size, taken);
    return free ? free : FreePlaceAside(place, size, taken);
}

CPoint MakeRoomForAlert(AlertPlace place, const AlertWindow& alert) {
    if (const std::optional<CPoint> free = PlaceBesideButtons(place, alert)) return *free;
    const CSize size = CRect(alert.GetWindowRect()).Size();
    std::vector<AlertWindow*> others = AlertsBeside(alert);
    while (true) {
        const std::vector<CRect> taken = PlacesOf(others);
        // From here on only pop-ups count, and buttons may be covered.
        if (const std::optional<CPoint> free = FreePlace(place, size, taken)) return *free;
        // Goes from the oldest to the newest. min_element returns the first of equals, so among
        // those that matter least the oldest is closed.
        const auto least = std::ranges::min_element(others.rbegin(), others.rend(), {}, &AlertWindow::Matters);
        // An own call is never closed, nor one that matters more than the new pop-up; an equal one
        // gives way.
        const bool givesWay =
            least != others.rend() && (*least)->Matters() != AlertMatters::OwnCall && !(alert.Matters() < (*least)->Matters());
        // If no further column has room either, the new pop-up covers whatever is at the first
        // place.
        if (!givesWay) return FreePlaceAside(place, size, taken).value_or(PlaceBehind(place, size, Distance()));
        (*least)->CloseAsUser();
        // The base of a reverse iterator is one behind its element, hence prev. Each round takes
        // one away, so the loop ends at the latest when none is left.
        others.erase(std::prev(least.base()));
    }
}

void RaiseAlerts(const CWnd& window) {
    const std::vector<AlertWindow*> alerts = AlertsBeside(window);
    // Each one is put above the one before, so starting with the oldest leaves their order as it
    // was.
    for (AlertWindow* alert : alerts | std::views::reverse)
        alert->SetWindowPos(&CWnd::wndTopMost, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
}

// Raises first, then sends aside each pop-up that lies over a button still to be seen, the
// window's own included. The loop runs over a list made beforehand, so a changed z-order doesn't
// disturb it.
void UncoverButtons(const CWnd& window) {
    RaiseAlerts(window);
    for (AlertWindow* alert : AlertsBeside(window))
        if (!IsClear(alert->GetWindowRect(), ButtonsBeside(window))) alert->StepAside();
}

void StandClear(CWnd& window) {
    const CRect wanted = window.GetWindowRect(), screen = GetWorkArea(wanted.CenterPoint());
    const std::vector<Obstacle> obstacles = ObstaclesFor(window);
    // Candidates are the present place and those where the window just touches an edge of an
    // obstacle. Each left is combined with each top, so two obstacles give 5 times 5 places.
    std::vector<int> lefts{wanted.left}, tops{wanted.top};
    for (const Obstacle& each : obstacles) {
        lefts.insert(lefts.end(), {each.place.left - wanted.Width(), each.place.right});
        tops.insert(tops.end(), {each.place.top - wanted.Height(), each.place.bottom});
    }
    const CPoint farthest(screen.right - wanted.Width(), screen.bottom - wanted.Height());
    std::vector<CPoint> places;
    // The lower limit is applied last, so a window larger than the work area still shows its top
    // left corner.
    for (const int left : lefts)
        for (const int top : tops)
            places.emplace_back(std::max(std::min(left, farthest.x), screen.left), std::max(std::min(top, farthest.y), screen.top));
    CPoint best = *std::ranges::min_element(places, {}, [&](CPoint place) {
        const int way = std::abs(place.x - wanted.left) + std::abs(place.y - wanted.top);
        // Pairs compare the overlap first and the way only if that is equal. A window that already
        // stands clear inside the work area has 0 for both and stays.
        return std::pair(Overlap({place, wanted.Size()}, obstacles), way);
    });
    if (best == CPoint() && farthest.x > 0) best.x = 1;  // (0, 0) would mean that the window has no place yet
    window.SetWindowPos(nullptr, best.x, best.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}
