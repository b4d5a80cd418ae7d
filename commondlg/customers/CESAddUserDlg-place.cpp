// The card on the screen.

#include "commondlg/customers/CESAddUserDlg.h"

#include "commondlg/customers/cardform.h"
#include "commondlg/customers/NumbersPanel.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/pages.h"

#include <algorithm>

using namespace card;

void CESAddUserDlg::StandBesideCalls() {
    CenterWindow(GetMainFrame());
    const CRect room = RoomBesideCalls(), screen = GetWorkArea(room.CenterPoint()), place = GetWindowRect();
    const int farthest = std::max(screen.left + 1, room.right - place.Width());  // at the very corner it would have no place yet
    const int left = std::clamp(place.left, std::min(room.left, farthest), farthest);
    SetWindowPos(nullptr, left, place.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// Calls pop up where the buttons are of a card that is too wide for the rest of the screen.
void CESAddUserDlg::DrawInCoveredButtons() {
    const int covered = GetWindowRect().right - RoomBesideCalls().right;
    if (covered <= 0) return;
    if (PlaceOfCalls(GetCurrentID()) == AlertPlace::RightTop) {
        m_caption.covered = covered;
        m_numbers->DrawInButtons(covered);
    } else {
        for (const int id : {SaveButton, CloseButton}) MoveItem(*this, id, -covered);
    }
}
