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

namespace {

// Clear of windows that are always on top, like the busy lamps if the user wants so, as far as there is room.
int BesidePinned(const CWnd& card, CRect place, const CRect& screen) {
    for (const CWnd* each = card.GetWindow(GW_HWNDFIRST); each; each = each->GetWindow(GW_HWNDNEXT)) {
        const bool isPinned = (each->GetExStyle() & (WS_EX_TOPMOST | WS_EX_NOACTIVATE)) == WS_EX_TOPMOST;
        const CRect pinned = each->GetWindowRect();
        if (!isPinned || !each->IsWindowVisible() || each == GetMainFrame() || (pinned & place).IsRectEmpty()) continue;
        for (const int left : {pinned.right, pinned.left - place.Width()})
            if (left >= screen.left && left + place.Width() <= screen.right) return left;
    }
    return place.left;
}

}  // namespace

void CESAddUserDlg::StandBesideCalls() {
    CenterWindow(GetMainFrame());
    const CRect room = RoomBesideCalls(), screen = GetWorkArea(room.CenterPoint()), place = GetWindowRect();
    const int farthest = std::max(screen.left + 1, room.right - place.Width());  // at the very corner it would have no place yet
    const int left = std::clamp(place.left, std::min(room.left, farthest), farthest);
    SetWindowPos(nullptr, BesidePinned(*this, {{left, place.top}, place.Size()}, screen), place.top, 0, 0,
                 SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

// Calls pop up where the buttons are of a card that is too wide for the rest of the screen. These stay beside that place: if they
// moved when a call comes, a click for one could hit the other.
void CESAddUserDlg::DrawInBottomButtons() {
    const int covered = GetWindowRect().right - RoomBesideCalls().right;
    if (covered <= 0 || PlaceOfCalls(GetCurrentID()) != AlertPlace::RightBottom) return;
    for (const int id : {SaveButton, CloseButton}) MoveItem(*this, id, -covered);
}

void CESAddUserDlg::DrawInTopButtons() {
    const int buttonHeight = CRect(GetDlgItem(SaveButton)->GetWindowRect()).Height();
    const int covered = CoveredByAlerts(*this, m_numbers->GetWindowRect().top + buttonHeight - GetWindowRect().top);
    if (std::exchange(m_caption.covered, covered) == covered) return;
    m_numbers->DrawInButtons(covered);
    RedrawWindow();
}
