/*
 * Ties a CWnd object to a Window in the tree and leads messages to its handlers. CreateEx makes a
 * new Window for the object, SubclassWindow attaches it to one that exists, and either needs an
 * object that has none yet. WindowProc asks the message table first and falls back on the window's
 * behavior through DefWindowProc; Default does so for a handler that wants both. The functions at
 * the end also reach windows of other processes, after looking among this process's own.
 */
#include "platform/window/CWnd.h"

#include "platform/inside/window/seam.h"
#include "platform/inside/window/WindowTree.h"

#include <unistd.h>

// Never given a window; SetWindowPos knows them by their address.
const CWnd CWnd::wndTop, CWnd::wndBottom, CWnd::wndTopMost, CWnd::wndNoTopMost;

CWnd::~CWnd() {
    WindowTree::Forget(*this);
}

CWnd* CWnd::FromHandle(HWND handle) {
    return ObjectOf(WindowTree::Find(handle));
}

BOOL CWnd::Create(const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CreateEx(0, className, text, style, rect, parent, id);
}

BOOL CWnd::CreateEx(DWORD exStyle, const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parentOrOwner,
                    UINT id) {
    if (m_hWnd) return FALSE;
    Window* window = WindowTree::Create({.className = className ? className : "",
                                         .text = text ? text : "",
                                         .style = style,
                                         .exStyle = exStyle,
                                         .frame = rect,
                                         .parentOrOwner = WindowTree::Find(parentOrOwner),
                                         .id = static_cast<int>(id)},
                                        this);
    if (!window) return FALSE;
    // Shown after creation, when the object is attached and can answer. Where both styles are set,
    // maximising wins.
    if (style & WS_VISIBLE) ShowWindow(style & WS_MAXIMIZE ? SW_MAXIMIZE : style & WS_MINIMIZE ? SW_MINIMIZE : SW_SHOW);
    return TRUE;
}

BOOL CWnd::DestroyWindow() {
    Window* window = WindowTree::Find(this);
    if (window) WindowTree::Destroy(*window);
    // The pointer is just compared with null here; what it pointed to is gone.
    return window != nullptr;
}

BOOL CWnd::SubclassWindow(HWND handle) {
    Window* window = WindowTree::Find(handle);
    if (!window || m_hWnd) return FALSE;
    WindowTree::Attach(*window, *this);
    return TRUE;
}

BOOL CWnd::SubclassDlgItem(UINT id, CWnd* parent) {
    const CWnd* item = parent ? parent->GetDlgItem(static_cast<int>(id)) : nullptr;
    return item && SubclassWindow(item->m_hWnd);
}

HWND CWnd::UnsubclassWindow() {
    // Read first, as Detach parts the object from it.
    const HWND window = m_hWnd;
    WindowTree::Detach(*this);
    return window;
}

LRESULT CWnd::SendMessage(UINT message, WPARAM wParam, LPARAM lParam) {
    return ::SendMessage(m_hWnd, message, wParam, lParam);
}

BOOL CWnd::PostMessage(UINT message, WPARAM wParam, LPARAM lParam) {
    return ::PostMessage(m_hWnd, message, wParam, lParam);
}

TimerId CWnd::SetTimer(TimerId timer, UINT milliseconds, TimerCallback callback) {
    return ::SetTimer(m_hWnd, timer, milliseconds, std::move(callback));
}

BOOL CWnd::KillTimer(TimerId timer) {
    return ::KillTimer(m_hWnd, timer);
}

BOOL CWnd::PreTranslateMessage(MSG*) {
    return FALSE;
}

LRESULT CWnd::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    LRESULT result = 0;
    // Commands and notifications go through virtual methods, so a subclass can take them before
    // the table is asked.
    if (message == WM_COMMAND && OnCommand(wParam, lParam)) return TRUE;
    if (message == WM_NOTIFY && OnNotify(wParam, lParam, &result)) return result;
    // For these two the table is searched in OnCommand and OnNotify, so a second search would find
    // nothing new.
    if (message != WM_COMMAND && message != WM_NOTIFY)
        if (const auto* handler = Messages().Find(message, wParam, lParam)) return (*handler)(*this, message, wParam, lParam);
    return DefWindowProc(message, wParam, lParam);
}

const MessageTable& CWnd::Messages() const {
    static const MessageTable none;
    return none;
}

LRESULT CWnd::DefWindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    const Window* window = WindowTree::Find(this);
    return window ? window->behavior->Handle(*this, message, wParam, lParam) : 0;
}

LRESULT CWnd::Default() {
    // The message being answered is passed on with the parameters it came with; outside of one
    // there is nothing to pass on and the answer is 0.
    const auto* current = WindowTree::Answering::Of(*this);
    return current ? DefWindowProc(current->message, current->wParam, current->lParam) : 0;
}

BOOL CWnd::OnCommand(WPARAM wParam, LPARAM lParam) {
    const auto* handler = Messages().Find(WM_COMMAND, wParam, lParam);
    // What the handler returns is dropped; that there is one counts as handled.
    if (handler) (*handler)(*this, WM_COMMAND, wParam, lParam);
    return handler != nullptr;
}

BOOL CWnd::OnNotify(WPARAM wParam, LPARAM lParam, LRESULT* result) {
    const auto* handler = Messages().Find(WM_NOTIFY, wParam, lParam);
    if (handler) *result = (*handler)(*this, WM_NOTIFY, wParam, lParam);
    return handler != nullptr;
}

void CWnd::PreSubclassWindow() {}

void CWnd::Handle(const std::function<void()>& handler) {
    Window* const window = WindowTree::Find(this);
    if (!window) return;
    const WindowTree::Answering answering(*window);
    handler();
}

void CWnd::PostNcDestroy() {}

BOOL IsWindow(HWND window) {
    // A remote handle counts only while a process is found for it.
    return IsLocalWindow(window) || (IsRemoteWindow(window) && RemoteProcess(window) != 0);
}

HWND FindWindow(const char* className, const char* text) {
    // A null name or text matches anything. Class names are compared without case, texts exactly,
    // and the first match wins.
    for (const LocalWindow& window : LocalTopLevelWindows())
        if ((!className || CString(window.className).CompareNoCase(className) == 0) && (!text || window.text == text))
            return window.handle;
    return FindRemote(className, text);
}

DWORD GetWindowProcessId(HWND window) {
    static const auto ownProcess = static_cast<DWORD>(getpid());
    return IsLocalWindow(window) ? ownProcess : RemoteProcess(window);
}

CString GetWindowText(HWND handle) {
    const CWnd* window = CWnd::FromHandle(handle);
    return window ? window->GetWindowText() : CString(RemoteText(handle));
}
