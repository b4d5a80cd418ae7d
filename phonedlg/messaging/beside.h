#pragma once

#include "uibase/dialog/opendialogs.h"

#include <algorithm>

// Puts a dialog beside the window that it helps: at the right, or at the left where the screen ends. Where neither side has room,
// the other window moves to the right, so that the dialog covers no more than its left part: its buttons are at the right.
inline void PlaceBeside(CWnd& dialog, const CWnd& owner) {
    CWnd& helped = *owner.GetTopLevelParent();
    const CRect beside = helped.GetWindowRect(), screen = GetWorkArea(beside.CenterPoint());
    const CSize size = CRect(dialog.GetWindowRect()).Size();
    const int gap = Pixels(16), right = beside.right + gap, left = beside.left - gap - size.cx;
    const int x = right + size.cx <= screen.right ? right : left;
    const int y = std::clamp<int>(beside.top, screen.top, std::max<int>(screen.top, screen.bottom - size.cy));
    dialog.MoveWindow(CRect(CPoint(std::max<int>(x, screen.left), y), size));
    if (x >= screen.left) return;
    const int aside = std::min<int>(screen.left + size.cx + gap, screen.right - beside.Width());
    helped.MoveWindow(CRect(CPoint(aside, beside.top), beside.Size()));
}

// Each window has one helping dialog of a kind, which comes forward when it is wanted again. The keyboard stays where the user
// types.
template <class Dialog, class... Values>
Dialog* OpenQuietlyBeside(CWnd& owner, Values&&... values) {
    Dialog* dialog = nullptr;
    for (Dialog* open : AllOpen<Dialog>())
        if (open->GetParent() == owner.GetTopLevelParent()) dialog = open;
    if (!dialog) dialog = OpenDialogQuietly<Dialog>(&owner, std::forward<Values>(values)...);
    if (!dialog) return nullptr;
    PlaceBeside(*dialog, owner);
    ShowAgain(*dialog, true);
    return dialog;
}

template <class Dialog, class... Values>
Dialog* OpenBeside(CWnd& owner, Values&&... values) {
    Dialog* const dialog = OpenQuietlyBeside<Dialog>(owner, std::forward<Values>(values)...);
    if (dialog) ShowAgain(*dialog);
    return dialog;
}
