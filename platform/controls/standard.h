#pragma once

#include "platform/window/CWnd.h"

// The desktop's simple standard controls. Each kind is a behaviour (see WindowClass.h) under the class name in its comment; these
// classes wrap its messages for those who hold an object.

constexpr DWORD SS_CENTER = 0x1, SS_RIGHT = 0x2, SS_LEFTNOWORDWRAP = 0xC, SS_TYPEMASK = 0x1F, SS_NOPREFIX = 0x80, SS_NOTIFY = 0x100,
                SS_CENTERIMAGE = 0x200, SS_ENDELLIPSIS = 0x4000;
constexpr int STN_CLICKED = 0;  // with SS_NOTIFY; other labels let the mouse through
class CStatic : public CWnd {   // "Static"
public:
    BOOL Create(const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id = 0xFFFF);
};

constexpr DWORD BS_PUSHBUTTON = 0, BS_DEFPUSHBUTTON = 1, BS_CHECKBOX = 2, BS_AUTOCHECKBOX = 3, BS_RADIOBUTTON = 4,
                BS_AUTORADIOBUTTON = 9, BS_OWNERDRAW = 0xB, BS_TYPEMASK = 0xF;
constexpr UINT BM_GETCHECK = 0xF0, BM_SETCHECK = 0xF1, BM_SETSTYLE = 0xF4, BM_CLICK = 0xF5;
constexpr int BN_CLICKED = 0;
class CButton : public CWnd {  // "Button"
public:
    BOOL Create(const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id);
    int GetCheck() const;
};

constexpr DWORD ES_CENTER = 0x1, ES_RIGHT = 0x2, ES_MULTILINE = 0x4, ES_UPPERCASE = 0x8, ES_LOWERCASE = 0x10, ES_PASSWORD = 0x20,
                ES_AUTOVSCROLL = 0x40, ES_AUTOHSCROLL = 0x80, ES_NOHIDESEL = 0x100, ES_READONLY = 0x800, ES_WANTRETURN = 0x1000,
                ES_NUMBER = 0x2000;
constexpr int EN_SETFOCUS = 0x100, EN_KILLFOCUS = 0x200, EN_CHANGE = 0x300, EN_UPDATE = 0x400, EN_MAXTEXT = 0x501;
constexpr UINT EM_GETSEL = 0xB0, EM_SETSEL = 0xB1, EM_GETRECT = 0xB2, EM_SETRECT = 0xB3, EM_SCROLLCARET = 0xB7,
               EM_GETLINECOUNT = 0xBA, EM_LINEINDEX = 0xBB, EM_GETLINE = 0xC4, EM_LIMITTEXT = 0xC5, EM_UNDO = 0xC7,
               EM_LINEFROMCHAR = 0xC9, EM_SETPASSWORDCHAR = 0xCC, EM_SETREADONLY = 0xCF, EM_GETLIMITTEXT = 0xD5;
constexpr char passwordDot = 7;  // the password character that shows as a dot
// Positions count bytes. Never shows, cuts or deletes half a character.
class CEdit : public CWnd {  // "Edit"
public:
    BOOL Create(DWORD style, const RECT& rect, CWnd* parent, UINT id);
    void SetSel(int start, int end, BOOL noScroll = FALSE);  // 0 to -1: everything; -1: nothing
    void GetSel(int& start, int& end) const;
    void SetLimitText(UINT bytes);  // of all but SetWindowText; 0: no limit
    UINT GetLimitText() const;
    void SetReadOnly(BOOL readOnly = TRUE);
    void SetPasswordChar(char character);
    void SetRect(const RECT& rect);
    CRect GetRect() const;
    int GetLineCount() const;  // as shown
    int LineIndex(int line = -1) const;
    int LineFromChar(int position = -1) const;
    CString GetLine(int line) const;
    BOOL Undo();
    void Cut();
    void Copy();
    void Paste();
    void Clear();
};
