#include "uibase/alert/AlertPlace.h"

#include "store/Ledgerbase.h"
#include "uibase/alert/AlertWindow.h"
#include "uibase/dialog/mainwindow.h"

namespace {

CRect Screen() {
    return GetWorkArea(GetMainFrame() ? CRect(GetMainFrame()->GetWindowRect()).CenterPoint() : CPoint());
}

}  // namespace

int AlertDistance() {
    return alertlook::Scaled(8);
}

CPoint PlaceOfAlert(AlertPlace place, CSize size, int taken) {
    const CRect screen = Screen();
    const CPoint middle(screen.CenterPoint().x - size.cx / 2, screen.CenterPoint().y - size.cy / 2);
    const int left = screen.left + AlertDistance(), right = screen.right - AlertDistance() - size.cx;
    const int top = screen.top + taken, bottom = screen.bottom - taken - size.cy;
    switch (place) {
        case AlertPlace::LeftBottom: return {left, bottom};
        case AlertPlace::RightTop: return {right, top};
        case AlertPlace::LeftTop: return {left, top};
        case AlertPlace::Centre: return {middle.x, middle.y + taken - AlertDistance()};
        case AlertPlace::MiddleBottom: return {middle.x, bottom};
        default: return {right, bottom};
    }
}

CPoint FreePlaceOfAlert(AlertPlace place, CSize size) {
    int taken = AlertDistance();
    while (taken + size.cy < Screen().Height()) {
        const CRect wanted(PlaceOfAlert(place, size, taken), size);
        const CWnd* there = nullptr;
        for (const int y : {wanted.bottom - 2, wanted.CenterPoint().y, wanted.top + 2}) {
            const CWnd* window = WindowFromPoint(CPoint(wanted.CenterPoint().x, y));
            if (!there && window && window->GetClassName() == alertClass) there = window;
        }
        if (!there) return wanted.TopLeft();
        taken += CRect(there->GetWindowRect()).Height() + AlertDistance();
    }
    return PlaceOfAlert(place, size, AlertDistance());
}
