#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A dialog inside another, in place of an item of its form. It belongs to itself, and goes with the dialog.
template <class Page, class... Values>
Page& PlacePage(CWnd& dialog, int item, Values&&... values) {
    auto* page = new Page(std::forward<Values>(values)...);
    CWnd* place = dialog.GetDlgItem(item);
    CRect frame = place->GetWindowRect();
    dialog.ScreenToClient(frame);
    page->Create(&dialog);
    page->SetWindowPos(place, frame.left, frame.top, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
    place->DestroyWindow();
    page->SetDlgCtrlID(item);
    return *page;
}

// Moves an item of a dialog sideways.
inline void MoveItem(CWnd& dialog, int item, int pixels) {
    CRect place = dialog.GetDlgItem(item)->GetWindowRect();
    dialog.ScreenToClient(place);
    dialog.GetDlgItem(item)->SetWindowPos(nullptr, place.left + pixels, place.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
}
