// The card on the screen.

#include "commondlg/customers/CESAddUserDlg.h"

#include "commondlg/customers/cardform.h"
#include "commondlg/customers/NumbersPanel.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/pages.h"

#include <algorithm>
#include <utility>

using namespace card;

void CESAddUserDlg::StandBesideCalls() {
    CenterWindow(GetMainFrame());
    const CRect room = RoomBesideCalls(), screen = GetWorkArea(room.CenterPoint()), place = GetWindowRect();
    const int farthest = std::max(screen.left + 1, room.right - place.Width());  // at the very corner it would have no place yet
    const int left = std::clamp(place.left, std::min(room.left, farthest), farthest);
    SetWindowPos(nullptr, left, place.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// Calls pop up where the buttons are of a card that is too wide for the rest of the screen. These stay beside that place: if they
// moved when a call comes, a click for one could hit the other.
void CESAddUserDlg::DrawInLastButtons() {
    const int covered = GetWindowRect().right - RoomBesideCalls().right;
    if (covered <= 0 || PlaceOfCalls(GetCurrentID()) != AlertPlace::RightBottom) return;
    for (const int id : {SaveButton, CloseButton}) MoveItem(*this, id, -covered);
}

void CESAddUserDlg::DrawInFirstButtons() {
    const int buttonHeight = CRect(GetDlgItem(SaveButton)->GetWindowRect()).Height();
    const int covered = CoveredByAlerts(*this, m_numbers->GetWindowRect().top + buttonHeight - GetWindowRect().top);
    if (std::exchange(m_caption.covered, covered) == covered) return;
    m_numbers->DrawInButtons(covered);
    RedrawWindow();
}
