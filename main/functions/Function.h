#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"
#include "uibase/dialog/mainwindow.h"

#include <vector>

class CESMainDlg;

// Where the user finds a function.
enum Place {
    OnBar = 1,          // a button of the main window
    InMenu = 2,         // its menu
    InTray = 4,         // the menu of the notification area
    OnCaller = 8,       // the menu of a row of a list
    OnDoubleClick = 16  // of such a row
};

struct Function {
    const char* name;
    int places;
    void (*open)(CESMainDlg& main, const Caller& caller);  // opened on its own, it is for nobody yet
    bool (*isOffered)() = nullptr;                         // by the user's rights and options; none: to everybody
    const char* picture = "";                              // of its button: "main_menu" for "main_menu_u.bmp" and its kin

    // Other windows ask for it by WM_OPEN_FUNCTION with this number; none: they can't. The data is theirs, and gone when answer
    // returns.
    MainFunction number{};
    void (*answer)(CESMainDlg& main, LPARAM data) = nullptr;  // none: it opens for nobody
};

struct FunctionGroup {
    const char* name;
    std::vector<Function> functions;
};

// All that there is, as the menus show it.
const std::vector<FunctionGroup>& Functions();

std::vector<FunctionGroup> FunctionsAt(Place place);  // those that this user is offered
const Function* FunctionNumbered(MainFunction number);

// isOffered for an option of the store: Has<GetUseReservationCall>.
const CString& CurrentUserId();
template <auto Option>
bool Has() {
    return Option(CurrentUserId()) != 0;
}
