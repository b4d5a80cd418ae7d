#pragma once

#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

#include <memory>

// A row of tabs. Its owner shows something else when the current tab changes, or the row keeps a page for each tab.
// The control comes without a window: it gets one by subclassing a dialog item or by Create.

// Sent to the row's parent: wParam its id, lParam the tab.
constexpr UINT WM_TAB_RESELECT = 0x9550;  // the current tab was clicked
constexpr UINT WM_TAB_SELCHANGE = 0x9551;
// Sent to a page.
constexpr UINT WM_TAB_PAGESHOW = 0x9552;  // wParam: the row's id, lParam: the tab
constexpr UINT WM_TAB_PAGEHIDE = 0x9553;
constexpr UINT WM_SCREEN_OPEN = 0x82A0;
constexpr UINT WM_SCREEN_SETUP = 0x82A9;  // lParam: TabPageSetup*

struct TabPageSetup {
    CWnd* row;       // the page's parent
    CString screen;  // which one of its library's screens, in three digits
    CFont* font;
    CFont* boldFont;
    CRect place;  // in the row's client area
};
// Pages belong to the row, which deletes them.
using MakeTabPage = std::unique_ptr<CWnd> (*)();                   // without a window yet
using CreateESXScreenFunction = CWnd*(const TabPageSetup& setup);  // what a screen library exports as CreateESXScreen

enum TabStyle { BandTabs, FolderTabs };

PELTA_EXPORT CWnd* CreatePagerowCtrl(CWnd* owner);
PELTA_EXPORT int DestroyPagerowCtrl(CWnd* ctrl);

PELTA_EXPORT int TabInsertNormal(CWnd* ctrl, const char* caption, int redraw);
PELTA_EXPORT int TabInsertClass(CWnd* ctrl, const char* caption, MakeTabPage page, int redraw);
// A page of a library, in the installation (useFolder) or among the screen files; made anew each time, or once (NoDestroy).
PELTA_EXPORT void TabInsertDll(CWnd* ctrl, const char* caption, const char* library, int screenNumber, int useFolder, int redraw);
PELTA_EXPORT void TabInsertDllNoDestroy(CWnd* ctrl, const char* caption, const char* library, int screenNumber, int useFolder,
                                        int redraw);
PELTA_EXPORT int TabDeleteTab(CWnd* ctrl, int index);
PELTA_EXPORT int TabDeleteAllTab(CWnd* ctrl);

PELTA_EXPORT int TabSetCurSel(CWnd* ctrl, short index);  // 0: nothing to change
PELTA_EXPORT short TabGetCurrentTab(CWnd* ctrl);         // -1: none
PELTA_EXPORT short TabGetPreviousTab(CWnd* ctrl);
PELTA_EXPORT int TabGetTabCount(CWnd* ctrl);
PELTA_EXPORT CWnd* TabGetCurrentWindow(CWnd* ctrl);  // pages; none for a tab without one
PELTA_EXPORT CWnd* TabGetWindow(CWnd* ctrl, int index);

PELTA_EXPORT int TabSetTabStyle(CWnd* ctrl, int style);
PELTA_EXPORT int TabSetSaveScreenOpen(CWnd* ctrl, int save);                   // new pages get no WM_SCREEN_OPEN
PELTA_EXPORT int TabSetSendInitialUpdate(CWnd* ctrl, int send);                // new pages get WM_INITIALUPDATE
PELTA_EXPORT int TabSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face; the row's height
PELTA_EXPORT int TabSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
