#include "uibase/dialog/opendialogs.h"

#include "store/process.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>

namespace {

constexpr int step = 24;  // from one window to the next of its kind

bool IsInTheMiddle(const CRect& place) {
    const CPoint way = place.CenterPoint() - GetWorkArea(place.CenterPoint()).CenterPoint();
    return std::abs(way.x) <= 1 && std::abs(way.y) <= 1;
}

// A window that has chosen no place for itself stands over the main window or in the middle of the screen. None stands exactly on
// another.
void FindPlace(CWnd& dialog) {
    if (dialog.GetWindowRect().TopLeft() == CPoint()) dialog.CenterWindow(GetMainFrame());
    if (IsInTheMiddle(dialog.GetWindowRect())) StandClear(dialog);
    CRect place = dialog.GetWindowRect();
    const CRect room = GetWorkArea(place.CenterPoint());
    const int aside = place.right + step <= room.right ? step : -step;
    const auto isTaken = [&](HWND other) { return CWnd::FromHandle(other)->GetWindowRect().TopLeft() == place.TopLeft(); };
    while (std::ranges::any_of(GetOpenWindows(), isTaken)) place.OffsetRect(aside, place.bottom + step <= room.bottom ? step : 0);
    if (place != dialog.GetWindowRect()) dialog.MoveWindow(place);
}

}  // namespace

bool opendialogs::Show(CESBaseDlgEx& dialog, bool quietly) {
    return dialog.Create() && Appear(dialog, quietly);
}

bool opendialogs::Appear(CESBaseDlgEx& dialog, bool quietly) {
    const HWND window = dialog.m_hWnd;
    FindPlace(dialog);
    static const SharedBitmap icon(ESGDIGetBitmap("pelta.bmp"));
    if (icon) dialog.SetIcon(*icon);
    AddOpenWindow(window);
    FollowOnTopOption();
    dialog.SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    dialog.ShowWindow(quietly ? SW_SHOWNOACTIVATE : SW_SHOW);
    if (!IsWindow(window)) return false;
    if (!quietly) dialog.BringWindowToTop();
    UncoverButtons(dialog);
    return true;
}

std::vector<CWnd*> opendialogs::All() {
    std::vector<CWnd*> windows;
    for (const HWND window : GetOpenWindows()) windows.push_back(CWnd::FromHandle(window));
    return windows;
}

void ShowAgain(CWnd& dialog, bool quietly) {
    if (quietly) {
        dialog.ShowWindow(SW_SHOWNOACTIVATE);
        dialog.SetWindowPos(&CWnd::wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    } else {
        dialog.ShowWindow(dialog.IsIconic() ? SW_RESTORE : SW_SHOW);
        dialog.BringWindowToTop();
        dialog.SetForegroundWindow();
    }
    UncoverButtons(dialog);
}

// Asks the windows from the top down, so that a question over a window is answered before the window is asked. What the user is
// answering or typing goes on.
HWND FirstToStay() {
    const HWND typing = CWnd::GetFocus() ? CWnd::GetFocus()->m_hWnd : nullptr;
    std::vector<HWND> windows;
    const auto isAskedWithOwner = [](const CWnd& window) {
        const CWnd* const owner = window.GetWindow(GW_OWNER);
        return owner != GetMainFrame() && dynamic_cast<const CESBaseDlgEx*>(owner);
    };
    const CWnd* each = GetMainFrame() ? GetMainFrame()->GetWindow(GW_HWNDFIRST) : nullptr;
    for (; each; each = each->GetWindow(GW_HWNDNEXT))
        if (!isAskedWithOwner(*each)) windows.push_back(each->m_hWnd);
    const auto stays = [](HWND window) {
        auto* const dialog = dynamic_cast<CESBaseDlgEx*>(CWnd::FromHandle(window));
        return dialog && !dialog->AsksToClose() && IsWindow(window);
    };
    const auto first = std::ranges::find_if(windows, stays);
    if (first == windows.end()) return nullptr;
    if (CWnd* const field = CWnd::FromHandle(typing); field && CWnd::GetFocus() == field->GetTopLevelParent()) field->SetFocus();
    return *first;
}

void CloseOpenDialogs() {
    std::vector<HWND> closed;  // one that is just ending by itself stays open until it has
    const auto isLeft = [&](HWND window) { return std::ranges::find(closed, window) == closed.end(); };
    for (;;) {
        const std::vector<HWND>& open = GetOpenWindows();
        const auto next = std::ranges::find_if(open, isLeft);
        if (next == open.end()) return;
        closed.push_back(*next);
        CWnd::FromHandle(closed.back())->DestroyWindow();
    }
}
