#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// The windows that stand open beside the main window, of all libraries, and are known until they close. Those with an answer belong
// to whoever waits for it, the others to themselves.

// Shows a new one. None: it has closed at once.
template <class Dialog, class... Values>
Dialog* OpenDialog(Values&&... values);

template <class Dialog, class... Values>
Dialog* OpenDialogQuietly(Values&&... values);  // the keyboard stays where the user types

// The open one of its kind comes forward; else a new one.
template <class Dialog, class... Values>
Dialog* OpenOnce(Values&&... values);

// Those of a kind, the oldest first.
template <class Dialog>
std::vector<Dialog*> AllOpen();
template <class Dialog>
Dialog* FirstOpen();

void ShowAgain(CWnd& dialog, bool quietly = false);  // also one that is minimised
void CloseOpenDialogs();
// Before the program ends each window asks whether it may close. The first one in which the user wants to go on; none: all may.
HWND FirstToStay();

namespace opendialogs {

bool Show(CESBaseDlgEx& dialog, bool quietly = false);
bool Appear(CESBaseDlgEx& dialog, bool quietly);  // one that was created hidden, until it has something to show
std::vector<CWnd*> All();

}  // namespace opendialogs

template <class Dialog, class... Values>
Dialog* OpenDialog(Values&&... values) {
    auto* dialog = new Dialog(std::forward<Values>(values)...);
    return opendialogs::Show(*dialog) ? dialog : nullptr;
}

template <class Dialog, class... Values>
Dialog* OpenDialogQuietly(Values&&... values) {
    auto* dialog = new Dialog(std::forward<Values>(values)...);
    return opendialogs::Show(*dialog, true) ? dialog : nullptr;
}

template <class Dialog>
std::vector<Dialog*> AllOpen() {
    std::vector<Dialog*> found;
    for (CWnd* window : opendialogs::All())
        if (auto* dialog = dynamic_cast<Dialog*>(window)) found.push_back(dialog);
    return found;
}

template <class Dialog, class... Values>
Dialog* OpenOnce(Values&&... values) {
    Dialog* open = FirstOpen<Dialog>();
    if (!open) return OpenDialog<Dialog>(std::forward<Values>(values)...);
    ShowAgain(*open);
    return open;
}

template <class Dialog>
Dialog* FirstOpen() {
    const std::vector<Dialog*> found = AllOpen<Dialog>();
    return found.empty() ? nullptr : found.front();
}
