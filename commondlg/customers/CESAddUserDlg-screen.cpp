// The card where the screen is lower than it.

#include "commondlg/customers/CESAddUserDlg.h"

#include "common/pixels.h"
#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserSubScrDlg.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/pages.h"

#include <algorithm>

using namespace card;

// First the upper blocks give way, then the lists and memos.
void CESAddUserDlg::FitScreen() {
    const CWnd* main = GetMainFrame();
    const int room = GetWorkArea(main ? main->GetWindowRect().TopLeft() : GetCursorPos()).Height();
    const CSize size = GetWindowRect().Size();
    const int excess = size.cy - room;
    if (excess <= 0) return;
    const int given = DrawUpperBlocksTogether(), lacking = excess - given;
    MoveItem(*this, Tabs, -given, 0);
    MoveItem(*this, HistoryPlace, -given, 0);
    MoveItem(*this, CompanyMemo, -given, -lacking);
    m_history->MakeLower(lacking);
    for (const int id : {SaveButton, CloseButton, DeleteButton}) MoveItem(*this, id, -excess, 0);
    SetWindowPos(nullptr, 0, 0, size.cx, room, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// Calls pop up where its buttons are. A card that is too wide for the rest of the screen draws them in.
void CESAddUserDlg::StandBesideCalls() {
    CenterWindow(GetMainFrame());
    const CRect room = RoomBesideCalls(), screen = GetWorkArea(room.CenterPoint()), place = GetWindowRect();
    const int farthest = std::max(screen.left + 1, room.right - place.Width());  // at the very corner it would have no place yet
    const int left = std::clamp(place.left, std::min(room.left, farthest), farthest);
    SetWindowPos(nullptr, left, place.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
    const int covered = left + place.Width() - room.right;
    if (covered <= 0) return;
    for (const int id : {SaveButton, CloseButton}) {
        CRect button = GetDlgItem(id)->GetWindowRect();
        ScreenToClient(button);
        GetDlgItem(id)->SetWindowPos(nullptr, button.left - covered, button.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    }
}

// Their lines stand closer. By how much the tabs can move up then.
int CESAddUserDlg::DrawUpperBlocksTogether() {
    constexpr int percent = 86, fieldHeight = 30;
    const auto placeOf = [this](const CWnd& item) {
        CRect place = item.GetWindowRect();
        ScreenToClient(place);
        return place;
    };
    const int top = placeOf(*GetDlgItem(CustomerBlock)).top, bottom = placeOf(*GetDlgItem(Tabs)).top;
    const auto closer = [top](int y) { return top + (y - top) * percent / 100; };
    for (CWnd* item = GetWindow(GW_CHILD); item; item = item->GetWindow(GW_HWNDNEXT)) {
        const CRect place = placeOf(*item);
        if (place.top < top || place.top >= bottom) continue;
        const bool isBlock = place.Height() > Pixels(fieldHeight);
        const int height = isBlock ? closer(place.bottom) - closer(place.top) : place.Height();
        item->MoveWindow(place.left, closer(place.top), place.Width(), height);
    }
    return bottom - closer(bottom);
}
