/*
 * Reads and changes a window's styles, text, visibility, focus, activation and mouse capture.
 * Text, font and icon go by message, so the window's own handlers have a say in them; styles are
 * read from Window directly. Enabling a window sends messages whose handlers may destroy it, so
 * EnableWindow goes on by handle and looks its window up again. The setters of focus, active
 * window and capture return who had it before.
 */
#include "platform/inside/window/activation.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/pointer.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

// How a window is: its styles and text, whether it shows, what it is given of the user's attention.

namespace {

// Serves both kinds of style, chosen by the member pointer. The removal goes first, so a bit in
// both ends up set: 6 without 2 and with 1 is 5. FALSE means no window or nothing to change.
BOOL ChangeStyle(CWnd& object, DWORD Window::*which, DWORD remove, DWORD add, UINT flags) {
    Window* window = WindowTree::Find(&object);
    if (!window) return FALSE;
    const DWORD changed = (window->*which & ~remove) | add;
    if (changed == window->*which) return FALSE;
    window->*which = changed;
    ++layoutStamp;
    // The flags are for a caller that wants the frame worked out again, say SWP_FRAMECHANGED;
    // place, size and order stay.
    if (flags) object.SetWindowPos(nullptr, 0, 0, 0, 0, flags | SWP_NOMOVE | SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
    return TRUE;
}

}  // namespace

DWORD CWnd::GetStyle() const {
    const Window* window = WindowTree::Find(this);
    return window ? window->style : 0;
}

DWORD CWnd::GetExStyle() const {
    const Window* window = WindowTree::Find(this);
    return window ? window->exStyle : 0;
}

BOOL CWnd::ModifyStyle(DWORD remove, DWORD add, UINT positionFlags) {
    return ChangeStyle(*this, &Window::style, remove, add, positionFlags);
}

BOOL CWnd::ModifyStyleEx(DWORD remove, DWORD add, UINT positionFlags) {
    return ChangeStyle(*this, &Window::exStyle, remove, add, positionFlags);
}

CString CWnd::GetClassName() const {
    const Window* window = WindowTree::Find(this);
    return window ? CString(window->className) : CString();
}

void CWnd::SetWindowText(const char* text) {
    SendMessage(WM_SETTEXT, 0, reinterpret_cast<LPARAM>(text));
}

CString CWnd::GetWindowText() const {
    // One more for the closing zero, which WM_GETTEXT writes but doesn't count; its answer cuts
    // the text to what was really copied.
    std::string text(static_cast<std::size_t>(GetWindowTextLength()) + 1, '\0');
    text.resize(static_cast<std::size_t>(::SendMessage(m_hWnd, WM_GETTEXT, text.size(), reinterpret_cast<LPARAM>(text.data()))));
    return CString(std::move(text));
}

int CWnd::GetWindowTextLength() const {
    return static_cast<int>(::SendMessage(m_hWnd, WM_GETTEXTLENGTH));
}

void CWnd::SetDlgItemText(int id, const char* text) {
    if (CWnd* item = GetDlgItem(id)) item->SetWindowText(text);
}

CString CWnd::GetDlgItemText(int id) const {
    const CWnd* item = GetDlgItem(id);
    return item ? item->GetWindowText() : CString();
}

void CWnd::SetFont(CFont* font, BOOL redraw) {
    SendMessage(WM_SETFONT, reinterpret_cast<WPARAM>(font), redraw);
}

CFont* CWnd::GetFont() const {
    return reinterpret_cast<CFont*>(::SendMessage(m_hWnd, WM_GETFONT));
}

void CWnd::SetIcon(const CBitmap& icon) {
    SendMessage(WM_SETICON, ICON_BIG, reinterpret_cast<LPARAM>(&icon));
}

BOOL CWnd::ShowWindow(int how) {
    Window* window = WindowTree::Find(this);
    return window && ShowWindowAs(*window, how);
}

BOOL CWnd::IsWindowVisible() const {
    const Window* window = WindowTree::Find(this);
    return window && window->IsShown();
}

BOOL CWnd::IsIconic() const {
    return (GetStyle() & WS_MINIMIZE) != 0;
}

BOOL CWnd::EnableWindow(BOOL enable) {
    Window* window = WindowTree::Find(this);
    if (!window) return FALSE;
    const HWND handle = m_hWnd;
    const BOOL wasDisabled = !window->IsEnabled();
    // Goes on just where something changes: disabling an enabled window compares FALSE with FALSE,
    // while enabling it compares TRUE with FALSE and returns.
    if (enable != wasDisabled) return wasDisabled;
    window->style ^= WS_DISABLED;
    if (!enable) {
        ForgetPointer(*window);
        const Window* focused = FocusedWindow();
        // Looked up by handle, as the window may have gone in the meantime. Focus can't stay
        // inside a disabled window; a top-level one keeps in lastFocus who had it.
        if ((window = WindowTree::Find(handle)) && focused && WindowTree::IsInside(*focused, *window)) {
            if (!window->parent) window->lastFocus = focused->handle;
            FocusWindow(nullptr);
        }
    }
    if ((window = WindowTree::Find(handle)) && window->parent) InvalidateWhole(*window);
    ::SendMessage(handle, WM_ENABLE, enable ? TRUE : FALSE);
    return wasDisabled;
}

BOOL CWnd::IsWindowEnabled() const {
    // Asks for the window's own style; a disabled parent doesn't count.
    return m_hWnd && !(GetStyle() & WS_DISABLED);
}

BOOL CWnd::SetForegroundWindow() {
    return SetActiveWindow() != nullptr || GetActiveWindow() == this;
}

CWnd* CWnd::SetActiveWindow() {
    CWnd* old = GetActiveWindow();
    Window* window = WindowTree::Find(this);
    if (window && !window->parent && !window->floats) ActivateWindow(*window, WA_ACTIVE);
    return old;
}

CWnd* CWnd::SetFocus() {
    CWnd* old = GetFocus();
    // An object without a window passes null, which takes the focus from whoever has it.
    FocusWindow(WindowTree::Find(this));
    return old;
}

CWnd* CWnd::GetFocus() {
    return ObjectOf(FocusedWindow());
}

CWnd* CWnd::GetActiveWindow() {
    return ObjectOf(ActiveTopLevel());
}

// Differs from GetActiveWindow in asking Qt as well, so it is null while another program is in
// front.
CWnd* CWnd::GetForegroundWindow() {
    const Window* active = ActiveTopLevel();
    return active && active->surface && active->surface->isActiveWindow() ? active->object : nullptr;
}

CWnd* CWnd::SetCapture() {
    CWnd* old = GetCapture();
    CaptureMouse(WindowTree::Find(this));
    return old;
}

CWnd* CWnd::GetCapture() {
    return ObjectOf(CapturedWindow());
}

void ReleaseCapture() {
    CaptureMouse(nullptr);
}

BOOL CWnd::TrackMouseEvent(UINT flags) {
    Window* window = WindowTree::Find(this);
    return window && TrackLeave(*window, flags);
}

CWnd* WindowFromPoint(POINT screen) {
    return CWnd::FromHandle(HitTest(screen).window);
}
