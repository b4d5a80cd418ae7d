/*
 * Offers the row of tabs as plain exported functions that take the control as a CWnd*. Each call
 * after creation turns that pointer back into the control and forwards to one or two of its
 * methods; the state stays in the control. The insert functions differ in the TabPage they build:
 * none, one from a factory function, or one from a screen library.
 */
#include "controls/tab/Pagerow.h"

#include "controls/tab/CPagerowCtrl.h"
#include "store/paths.h"

#include <cstring>

namespace {

// The cast is not checked at run time, so ctrl must be a non-null pointer from CreatePagerowCtrl.
CPagerowCtrl& Row(CWnd* ctrl) {
    return static_cast<CPagerowCtrl&>(*ctrl);
}

// Builds the page's path and screen number, then inserts the tab. With useFolder, library "abc"
// and number 7 give "/abc.dll" behind the program's path, and screen "007". Otherwise the path
// comes from ESPATHGetMakeScreenFilePath, the screen stays empty and the row gets a null caption.
void InsertLibraryPage(CWnd* ctrl, const char* caption, const char* library, int screenNumber, bool useFolder, bool isKept,
                       int redraw) {
    CString path;
    if (useFolder) {
        ESPATHGetExecPath(path);
        path += CString::Formatted("/%s.dll", library);
    } else {
        ESPATHGetMakeScreenFilePath(path, library, static_cast<int>(std::strlen(library)));
    }
    const CString screen = useFolder ? CString::Formatted("%03d", screenNumber) : CString();
    Row(ctrl).Insert(useFolder ? caption : nullptr, redraw, std::make_unique<TabPage>(path, screen, isKept));
}

}  // namespace

CWnd* CreatePagerowCtrl(CWnd* owner) {
    return new CPagerowCtrl(owner);
}

int DestroyPagerowCtrl(CWnd* ctrl) {
    // Deleting null does nothing, and the answer is 1 even then.
    delete ctrl;
    return 1;
}

// Tabs

int TabInsertNormal(CWnd* ctrl, const char* caption, int redraw) {
    return Row(ctrl).Insert(caption, redraw);
}

int TabInsertClass(CWnd* ctrl, const char* caption, MakeTabPage page, int redraw) {
    CPagerowCtrl& row = Row(ctrl);
    row.Insert(caption, redraw, std::make_unique<TabPage>(page));
    // The page is made at once, not when the tab is first chosen. The new tab is taken to be the
    // last: after three others it has index 4 - 1 = 3.
    return row.CreatePage(row.Count() - 1);
}

void TabInsertDll(CWnd* ctrl, const char* caption, const char* library, int screenNumber, int useFolder, int redraw) {
    InsertLibraryPage(ctrl, caption, library, screenNumber, useFolder, false, redraw);
}

void TabInsertDllNoDestroy(CWnd* ctrl, const char* caption, const char* library, int screenNumber, int useFolder, int redraw) {
    InsertLibraryPage(ctrl, caption, library, screenNumber, useFolder, true, redraw);
}

int TabDeleteTab(CWnd* ctrl, int index) {
    return Row(ctrl).Delete(index);
}

int TabDeleteAllTab(CWnd* ctrl) {
    Row(ctrl).DeleteAll();
    return 1;
}

// The current tab

int TabSetCurSel(CWnd* ctrl, short index) {
    return Row(ctrl).Choose(index);
}

short TabGetCurrentTab(CWnd* ctrl) {
    // Narrowed to short for the callers; -1 for no tab survives this.
    return static_cast<short>(Row(ctrl).Current());
}

short TabGetPreviousTab(CWnd* ctrl) {
    return static_cast<short>(Row(ctrl).Previous());
}

int TabGetTabCount(CWnd* ctrl) {
    return Row(ctrl).Count();
}

CWnd* TabGetCurrentWindow(CWnd* ctrl) {
    return Row(ctrl).Page(Row(ctrl).Current());
}

CWnd* TabGetWindow(CWnd* ctrl, int index) {
    return Row(ctrl).Page(index);
}

// Settings

int TabSetTabStyle(CWnd* ctrl, int style) {
    // The answer of this and the next two setters is the value passed in, not the earlier setting.
    Row(ctrl).SetStyle(style);
    return style;
}

int TabSetSaveScreenOpen(CWnd* ctrl, int save) {
    Row(ctrl).SetSaveScreenOpen(save);
    return save;
}

int TabSetSendInitialUpdate(CWnd* ctrl, int send) {
    Row(ctrl).SetSendInitialUpdate(send);
    return send;
}

int TabSetControlFont(CWnd* ctrl, int points, const char* face) {
    Row(ctrl).SetControlFonts(ctrl, points, face);
    // Another font can change the height of the row, so it is fitted again before the height is
    // returned.
    return Row(ctrl).FitRow();
}

int TabSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold) {
    Row(ctrl).SetParentFonts(normal, bold);
    Row(ctrl).FitRow();
    return 1;
}
