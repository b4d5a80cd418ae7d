#pragma once

#include "platform/text/CString.h"
#include "platform/window/MessageTable.h"
#include "platform/window/queue.h"
#include "platform/window/styles.h"

class CBitmap;
class CDC;
class CFont;
class CRgn;

constexpr UINT TME_LEAVE = 0x02, TME_NONCLIENT = 0x10, TME_CANCEL = 0x80000000;

// A window of the desktop and the object that answers its messages.
// Windows belong to the thread that runs the desktop; only SendMessage and its kin may be called from elsewhere.
class CWnd {
public:
    CWnd() = default;
    virtual ~CWnd();  // destroys the window if it still stands
    CWnd(const CWnd&) = delete;
    CWnd& operator=(const CWnd&) = delete;

    HWND m_hWnd = nullptr;
    HWND GetSafeHwnd() const { return m_hWnd; }

    // The object of a window: the one attached to it, else a plain one that lives as long as the window.
    static CWnd* FromHandle(HWND window);

    // className: a standard control ("Static", "Button", "Edit" ...), a name of RegisterWindowClass, or any other name, which
    // FindWindow then finds. Empty: a plain window.
    virtual BOOL Create(const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id);
    BOOL CreateEx(DWORD exStyle, const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parentOrOwner,
                  UINT id = 0);
    virtual BOOL DestroyWindow();

    // Puts this object in place of the one that answers for an existing window; the window's own behaviour stays behind it.
    BOOL SubclassWindow(HWND window);
    BOOL SubclassDlgItem(UINT id, CWnd* parent);
    HWND UnsubclassWindow();

    // Kinship and place in the z-order (top first; Tab follows it).
    CWnd* GetParent() const;  // of a top-level window: its owner
    CWnd* GetTopLevelParent() const;
    CWnd* GetWindow(UINT direction) const;  // GW_...
    CWnd* GetDlgItem(int id) const;
    int GetDlgCtrlID() const;
    void SetDlgCtrlID(int id);
    BOOL IsChild(const CWnd* window) const;
    void BringWindowToTop();

    DWORD GetStyle() const;
    DWORD GetExStyle() const;
    BOOL ModifyStyle(DWORD remove, DWORD add, UINT positionFlags = 0);
    BOOL ModifyStyleEx(DWORD remove, DWORD add, UINT positionFlags = 0);
    CString GetClassName() const;

    void SetWindowText(const char* text);
    CString GetWindowText() const;
    int GetWindowTextLength() const;
    void SetDlgItemText(int id, const char* text);
    CString GetDlgItemText(int id) const;
    void SetFont(CFont* font, BOOL redraw = TRUE);
    CFont* GetFont() const;
    void SetIcon(const CBitmap& icon);

    // Place. Child rectangles are the parent's client coordinates; GetWindowRect gives the screen's.
    CRect GetWindowRect() const;
    CRect GetClientRect() const;
    void MoveWindow(const RECT& rect, BOOL repaint = TRUE);
    void MoveWindow(int x, int y, int width, int height, BOOL repaint = TRUE);
    BOOL SetWindowPos(const CWnd* insertAfter, int x, int y, int cx, int cy, UINT flags);
    static const CWnd wndTop, wndBottom, wndTopMost, wndNoTopMost;
    void CenterWindow(CWnd* over = nullptr);
    void ClientToScreen(POINT& point) const;
    void ClientToScreen(RECT& rect) const;
    void ScreenToClient(POINT& point) const;
    void ScreenToClient(RECT& rect) const;
    BOOL SetWindowRgn(const CRgn* region, BOOL redraw);  // copied; none: the whole rectangle again

    BOOL ShowWindow(int how);  // whether it was visible
    BOOL IsWindowVisible() const;
    BOOL IsIconic() const;
    BOOL EnableWindow(BOOL enable = TRUE);
    BOOL IsWindowEnabled() const;
    BOOL SetForegroundWindow();
    CWnd* SetActiveWindow();
    CWnd* SetFocus();
    static CWnd* GetFocus();
    static CWnd* GetActiveWindow();
    static CWnd* GetForegroundWindow();
    CWnd* SetCapture();
    static CWnd* GetCapture();
    BOOL TrackMouseEvent(UINT flags);  // one WM_MOUSELEAVE or WM_NCMOUSELEAVE

    void Invalidate(BOOL erase = TRUE);
    void InvalidateRect(const RECT* rect, BOOL erase = TRUE);
    void ScrollWindow(int dx, int dy, const RECT& area);  // moves what is drawn there; what comes into sight is invalid
    CRect GetUpdateRect() const;
    void UpdateWindow();  // paints now what is invalid
    void RedrawWindow();  // invalidates all, children and frame included, and paints

    void SetScrollInfo(int bar, const SCROLLINFO& info, BOOL redraw = TRUE);
    BOOL GetScrollInfo(int bar, SCROLLINFO& info, UINT mask = SIF_ALL) const;
    int SetScrollPos(int bar, int position, BOOL redraw = TRUE);
    int GetScrollPos(int bar) const;
    void SetScrollRange(int bar, int minimum, int maximum, BOOL redraw = TRUE);
    void ShowScrollBar(int bar, BOOL show = TRUE);

    TimerId SetTimer(TimerId timer, UINT milliseconds, TimerCallback callback = {});
    BOOL KillTimer(TimerId timer);

    LRESULT SendMessage(UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
    BOOL PostMessage(UINT message, WPARAM wParam = 0, LPARAM lParam = 0);

    // Runs a function as if it answered a message: the object stays until it has returned, though the window ends meanwhile.
    void Handle(const std::function<void()>& handler);

    // A message on its way, seen first by the focused window, then by its parents; TRUE ends its way.
    virtual BOOL PreTranslateMessage(MSG* message);
    // Every message for this window: the table's row, else the window's own behaviour.
    virtual LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam);

protected:
    virtual const MessageTable& Messages() const;
    // What the window does without this object's rows, with other arguments or (Default) with those of the message being answered.
    virtual LRESULT DefWindowProc(UINT message, WPARAM wParam, LPARAM lParam);
    LRESULT Default();

    virtual BOOL OnCommand(WPARAM wParam, LPARAM lParam);
    virtual BOOL OnNotify(WPARAM wParam, LPARAM lParam, LRESULT* result);
    virtual void PreSubclassWindow();  // the object has just got its window
    virtual void PostNcDestroy();      // the window has just gone

private:
    friend struct WindowTree;
    struct Window* m_gone = nullptr;  // what is left of the window while it returns from its last handlers
};

BOOL IsWindow(HWND window);                                // in any of the user's programs
HWND FindWindow(const char* className, const char* text);  // top-level, this program's first; either may be null
CString GetWindowText(HWND window);                        // also of another program's window
DWORD GetWindowProcessId(HWND window);
CWnd* WindowFromPoint(POINT screen);
void ReleaseCapture();
void MapWindowPoints(const CWnd* from, const CWnd* to, RECT& rect);  // none: the screen

CPoint GetCursorPos();
void SetCursorPos(int x, int y);
bool IsKeyDown(int key);     // VK_..., also mouse buttons
bool IsKeyToggled(int key);  // VK_CAPITAL, VK_NUMLOCK
int GetIdleSeconds();        // since the user last did anything, in whatever program; 0 where the desktop doesn't tell

enum class Cursor { Arrow, IBeam, Wait, Hand, SizeWE, SizeNS, SizeNWSE, SizeNESW, No, Cross };
void SetCursor(Cursor cursor);

CRect GetWorkArea(POINT screen);  // of the monitor nearest to the point, without panels
CRect GetMonitorRect(POINT screen);
int GetScreenDpi();  // 96, 120 or 144

constexpr int SM_CXVIRTUALSCREEN = 78, SM_CYVIRTUALSCREEN = 79, SM_CXSCREEN = 0, SM_CYSCREEN = 1, SM_CXVSCROLL = 2,
              SM_CYHSCROLL = 3, SM_CYCAPTION = 4, SM_CXBORDER = 5, SM_CYMENU = 15, SM_CXDOUBLECLK = 36, SM_CYDOUBLECLK = 37,
              SM_CXDRAG = 68, SM_CYDRAG = 69;
int GetSystemMetrics(int metric);

constexpr int COLOR_WINDOW = 5, COLOR_WINDOWTEXT = 8, COLOR_HIGHLIGHT = 13, COLOR_HIGHLIGHTTEXT = 14, COLOR_BTNFACE = 15,
              COLOR_GRAYTEXT = 17, COLOR_BTNTEXT = 18, COLOR_INFOTEXT = 23, COLOR_INFOBK = 24;
COLORREF GetSysColor(int which);

void MessageBeep(UINT kind = 0xFFFFFFFF);
