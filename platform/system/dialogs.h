#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

class CWnd;

// The desktop's own dialogs. Everybody's messages are delivered while they are open.

constexpr UINT MB_OK = 0x00, MB_OKCANCEL = 0x01, MB_YESNOCANCEL = 0x03, MB_YESNO = 0x04, MB_RETRYCANCEL = 0x05;
constexpr UINT MB_ICONERROR = 0x10, MB_ICONQUESTION = 0x20, MB_ICONEXCLAMATION = 0x30, MB_ICONINFORMATION = 0x40;
constexpr UINT MB_DEFBUTTON2 = 0x100;
int MessageBox(HWND owner, const char* text, const char* caption = "", UINT type = MB_OK);  // IDOK, IDYES ...
int AfxMessageBox(const char* text, UINT type = MB_OK);                                     // over the active window

struct FileQuestion {
    CString title;
    CString filter = "*|*|";   // "Pictures (*.jpg)|*.jpg|All (*.*)|*.*|"
    int filterIndex = 1;       // from 1
    CString name;              // suggested
    CString defaultExtension;  // given to a name that has none
};
// An empty answer: cancelled. Saving asks before a file is replaced.
CString AskFileToOpen(CWnd* owner, const FileQuestion& question);
CString AskFileToSave(CWnd* owner, const FileQuestion& question);
CString AskFolder(CWnd* owner, const char* title, const char* start);
bool AskColour(CWnd* owner, COLORREF& colour);  // false, colour untouched: cancelled
