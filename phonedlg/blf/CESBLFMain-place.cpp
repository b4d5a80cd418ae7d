// Where the panel stands: beside the main window, or where its user has put it.

#include "phonedlg/blf/CESBLFMain.h"
#include "store/process.h"
#include "uibase/alert/AlertPlace.h"

namespace {

constexpr UINT placeOnly = SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE, orderOnly = SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE;

}  // namespace

void CESBLFMain::OnMoved() {
    const CWnd* main = GetMainFrame();
    if (!main) return;
    const CRect place = GetWindowRect();
    const Landing landing = LandPanel(m_shape, place, main->GetWindowRect(), GetMonitorRect(place.CenterPoint()));
    if (landing.dock != DockSide::None && m_dock == DockSide::None) ForgetPlace();
    m_dock = landing.dock;
    SetWindowPos(nullptr, landing.place.x, landing.place.y, 0, 0, placeOnly);
}

void CESBLFMain::FollowMainWindow() {
    const CWnd* main = GetMainFrame();
    if (m_dock == DockSide::None || !main) return;
    const CRect beside = main->GetWindowRect();
    const CPoint place = PlaceOfDocked(m_dock, m_layout.window, beside, GetWorkArea(beside.CenterPoint()));
    SetWindowPos(nullptr, place.x, place.y, 0, 0, placeOnly);
}

// A panel that would cover the main window moves it aside, if both fit on the screen.
void CESBLFMain::DockToMainWindow() {
    if (m_dock == DockSide::None) m_dock = DockSide::Left;
    FollowMainWindow();
    CWnd* const main = GetMainFrame();
    if (!main) return;
    CRect covered = main->GetWindowRect();
    const CRect panel = GetWindowRect(), screen = GetWorkArea(covered.CenterPoint());
    if ((panel & covered).IsRectEmpty()) return;
    if (panel.Width() + covered.Width() <= screen.Width())
        covered.left = screen.left + panel.Width();
    else if (panel.Height() + covered.Height() <= screen.Height())
        covered.top = screen.top + panel.Height();
    main->SetWindowPos(nullptr, covered.left, covered.top, 0, 0, placeOnly);
    FollowMainWindow();
}

void CESBLFMain::ForgetPlace() {
    if (GetBLFPosition().IsEmpty()) return;
    SetBLFPosition("");
    SendOptions("POS");
}

void CESBLFMain::Dock() {
    ShowWindow(SW_SHOWNOACTIVATE);
    ForgetPlace();
    DockToMainWindow();
}

void CESBLFMain::SaveOwnPlace() {
    const CRect place = GetWindowRect();
    SetBLFPosition(CString::Formatted("%d|%d", place.left, place.top));
    SendOptions("OPT_POS");
}

void CESBLFMain::Raise() {
    SetWindowPos(&wndTopMost, 0, 0, 0, 0, orderOnly | SWP_SHOWWINDOW);
    ShowOnTop();
    RaiseAlerts(*this);
}

void CESBLFMain::ShowOnTop() {
    SetWindowPos(GetBLFAlwaysOnTop() == 1 ? &wndTopMost : &wndNoTopMost, 0, 0, 0, 0, orderOnly);
}
