#pragma once

#include "uibase/dialog/opendialogs.h"

#include <algorithm>

// Windows that help another one stand at its right; at its left where the screen ends; over it where there is no room at either
// side.
inline void PlaceBeside(CWnd& dialog, const CWnd& owner) {
    constexpr int gap = 16;
    const CRect beside = owner.GetTopLevelParent()->GetWindowRect(), screen = GetWorkArea(beside.CenterPoint());
    const CSize size = CRect(dialog.GetWindowRect()).Size();
    const int right = beside.right + Pixels(gap), left = beside.left - Pixels(gap) - size.cx;
    const int x = right + size.cx <= screen.right ? right : left >= screen.left ? left : screen.right - size.cx;
    const int y = std::clamp<int>(beside.top, screen.top, std::max<int>(screen.top, screen.bottom - size.cy));
    dialog.MoveWindow(CRect(CPoint(x, y), size));
}

// Each window has one of a kind, which comes back when it is wanted again.
template <class Dialog, class... Values>
Dialog* OpenBeside(CWnd& owner, Values&&... values) {
    Dialog* dialog = nullptr;
    for (Dialog* open : AllOpen<Dialog>())
        if (open->GetParent() == owner.GetTopLevelParent()) dialog = open;
    if (!dialog) dialog = OpenDialog<Dialog>(&owner, std::forward<Values>(values)...);
    if (!dialog) return nullptr;
    PlaceBeside(*dialog, owner);
    ShowAgain(*dialog);
    return dialog;
}
