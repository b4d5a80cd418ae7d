/*
 * Passes requests for painting, scrolling and scroll bars on to the Window behind the object. An
 * object without one does nothing, or answers with an empty rectangle or FALSE. Invalidating marks
 * an area for later; UpdateWindow and RedrawWindow paint at once. The methods for position and
 * range meet in SetScrollInfo and GetScrollInfo, whose mask says which fields count.
 */
#include "platform/inside/window/frame.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/WindowTree.h"

// What of a window is drawn anew, and its scroll bars.

void CWnd::Invalidate(BOOL erase) {
    InvalidateRect(nullptr, erase);
}

void CWnd::InvalidateRect(const RECT* rect, BOOL erase) {
    if (Window* window = WindowTree::Find(this)) InvalidateArea(*window, QtRect(rect ? CRect(*rect) : GetClientRect()), erase);
}

void CWnd::ScrollWindow(int dx, int dy, const RECT& area) {
    if (Window* window = WindowTree::Find(this)) ScrollArea(*window, QtRect(CRect(area) & GetClientRect()), {dx, dy});
}

// The box around the invalid region, which may hold valid parts too.
CRect CWnd::GetUpdateRect() const {
    const Window* window = WindowTree::Find(this);
    return window ? RectOf(window->invalid.boundingRect()) : CRect();
}

void CWnd::UpdateWindow() {
    if (Window* window = WindowTree::Find(this)) PaintNow(*window);
}

void CWnd::RedrawWindow() {
    Window* window = WindowTree::Find(this);
    if (!window) return;
    InvalidateWhole(*window);
    PaintNow(*window);
}

void CWnd::SetScrollInfo(int bar, const SCROLLINFO& info, BOOL redraw) {
    if (Window* window = WindowTree::Find(this)) SetBar(*window, bar, info, redraw);
}

BOOL CWnd::GetScrollInfo(int bar, SCROLLINFO& info, UINT mask) const {
    const Window* window = WindowTree::Find(this);
    if (!window) return FALSE;
    // The caller's own fMask is overwritten; mask decides.
    info.fMask = mask;
    (bar == SB_VERT ? window->vertical : window->horizontal).Get(info);
    return TRUE;
}

int CWnd::SetScrollPos(int bar, int position, BOOL redraw) {
    const int old = GetScrollPos(bar);
    SetScrollInfo(bar, {.fMask = SIF_POS, .nPos = position}, redraw);
    return old;
}

int CWnd::GetScrollPos(int bar) const {
    SCROLLINFO info;
    GetScrollInfo(bar, info, SIF_POS);
    return info.nPos;
}

void CWnd::SetScrollRange(int bar, int minimum, int maximum, BOOL redraw) {
    // SIF_RANGE alone, so that the position left at its default isn't taken for a new one.
    SetScrollInfo(bar, {.fMask = SIF_RANGE, .nMin = minimum, .nMax = maximum}, redraw);
}

void CWnd::ShowScrollBar(int bar, BOOL show) {
    if (Window* window = WindowTree::Find(this)) ShowBar(*window, bar, show);
}
