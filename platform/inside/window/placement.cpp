/*
 * Moves, sizes, restacks, shows and hides windows, and sends the messages that belong to these
 * changes. Frame changes meet in PlaceWindow, which lets the window amend the request, updates
 * frame and client, has the affected areas drawn again and finally reports what changed.
 * ShowWindowAs comes from the program, while FollowSurface and FollowSurfaceState bring in what
 * the window manager did. A message handler may destroy the window, so handles are kept and looked
 * up in WindowTree again before the window is used after a call.
 */
#include "platform/inside/window/placement.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

namespace {

WPARAM SizeKind(const Window& window) {
    if (window.style & WS_MINIMIZE) return SIZE_MINIMIZED;
    return window.style & WS_MAXIMIZE ? SIZE_MAXIMIZED : SIZE_RESTORED;
}

// The two topmost handles change the style and the surface first, then go on as HWND_TOP. The
// result is the tree's answer, which PlaceWindow takes as whether the order changed.
bool Reorder(Window& window, HWND after) {
    if (after == HWND_BOTTOM) return WindowTree::PutToBottom(window);
    if (after == HWND_TOPMOST || after == HWND_NOTOPMOST) {
        window.exStyle = after == HWND_TOPMOST ? window.exStyle | WS_EX_TOPMOST : window.exStyle & ~WS_EX_TOPMOST;
        if (window.surface) window.surface->StayOnTop(after == HWND_TOPMOST);
        after = HWND_TOP;
    }
    if (after == HWND_TOP && window.surface && window.IsVisible()) window.surface->raise();
    return WindowTree::PutBelow(window, WindowTree::Find(after));
}

// Both rectangles are in the parent's coordinates, so one shift keeps the client area's place
// within the frame and WM_NCCALCSIZE isn't needed for a mere move.
void MoveClient(Window& window, int dx, int dy) {
    window.client.OffsetRect(dx, dy);
    window.frame.OffsetRect(dx, dy);
}

// PlaceWindow runs this twice: first so that the handler of WM_WINDOWPOSCHANGING sees real numbers
// even for what stays, then again because the handler may have changed flags or sizes. A negative
// size becomes 0.
void FillIn(WINDOWPOS& place, const CRect& frame) {
    if (place.flags & SWP_NOMOVE) place.x = frame.left, place.y = frame.top;
    if (place.flags & SWP_NOSIZE) place.cx = frame.Width(), place.cy = frame.Height();
    place.cx = std::max(place.cx, 0);
    place.cy = std::max(place.cy, 0);
}

// The window has a new frame already; its old one has to be drawn by those behind it.
void RedrawMoved(Window& window, const CRect& old, bool isSized) {
    if (!window.IsVisible()) return;
    if (window.parent) InvalidateBehind(*window.parent, old);
    // A top-level window that has only moved isn't invalidated; a child is, as it is now at
    // another place in its parent.
    if (window.parent || isSized) InvalidateWhole(window);
}

// The flags are added to this call's own copy of the place. It takes a handle because showing or
// hiding may have ended the window just before.
void TellChange(HWND handle, WINDOWPOS place, const CRect& oldClient) {
    const Window* window = WindowTree::Find(handle);
    if (!window) return;
    if (window->client.Size() == oldClient.Size()) place.flags |= SWP_NOCLIENTSIZE;
    if (window->client.TopLeft() == oldClient.TopLeft()) place.flags |= SWP_NOCLIENTMOVE;
    CallWindow(handle, WM_WINDOWPOSCHANGED, 0, reinterpret_cast<LPARAM>(&place));
}

void Show(Window& window, bool activates) {
    const HWND handle = window.handle;
    if (!window.IsVisible()) {
        CallWindow(handle, WM_SHOWWINDOW, TRUE, 0);
        if (!WindowTree::Find(handle)) return;
        // The style changes only after WM_SHOWWINDOW, so the handler still finds the window
        // hidden.
        window.style |= WS_VISIBLE;
        ++layoutStamp;
        InvalidateWhole(window);
    }
    if (window.parent) return;
    // A top-level window gets its surface when it is first shown; children have returned above.
    if (!window.surface) window.surface = std::make_unique<SurfaceWidget>(window);
    window.surface->Show();
    if (activates && !window.floats) ActivateWindow(window, WA_ACTIVE);
}

// Returns whether the window's state has changed.
bool SetState(Window& window, DWORD state) {
    const DWORD old = window.style & (WS_MINIMIZE | WS_MAXIMIZE);
    // The frame is saved only when the window was neither minimised nor maximised. One that goes
    // from 400 wide to maximised, then to minimised, still has the 400 to return to.
    if (!old) window.restored = window.frame;
    window.style = (window.style & ~(WS_MINIMIZE | WS_MAXIMIZE)) | state;
    return old != state;
}

void ChangeState(Window& window, DWORD state) {
    const HWND handle = window.handle;
    if (!SetState(window, state)) return;
    if (state == WS_MINIMIZE) {
        LeaveWindow(window);
        // A minimised window keeps its frame and client rectangles; only the message says size 0.
        if (WindowTree::Find(handle)) CallWindow(handle, WM_SIZE, SIZE_MINIMIZED, 0);
        return;
    }
    const CRect frame = state == WS_MAXIMIZE ? GetWorkArea(window.frame.CenterPoint()) : window.restored;
    const bool changes = frame != window.frame;
    PlaceWindow({.hwnd = handle,
                 .x = frame.left,
                 .y = frame.top,
                 .cx = frame.Width(),
                 .cy = frame.Height(),
                 .flags = SWP_NOZORDER | SWP_NOACTIVATE});
    // With an equal frame PlaceWindow sees no change and sends no WM_WINDOWPOSCHANGED, so the new
    // state is told here with WM_SIZE.
    if (!changes && WindowTree::Find(handle)) TellPlace(window, true, false);
}

}  // namespace

void MeasureClient(Window& window) {
    const HWND handle = window.handle;
    // The first rectangle goes out as the new frame and comes back as the client area.
    NCCALCSIZE_PARAMS area{{window.frame, window.frame, window.client}};
    CallWindow(handle, WM_NCCALCSIZE, TRUE, reinterpret_cast<LPARAM>(&area));
    if (!WindowTree::Find(handle)) return;
    CRect client = area.rgrc[0];
    // A frame narrower than its borders would give a negative width: left 103 and right 101 become
    // 103 and 103, width 0.
    client.right = std::max(client.left, client.right);
    client.bottom = std::max(client.top, client.bottom);
    window.client = client;
    ++layoutStamp;
}

void TellPlace(Window& window, bool isSized, bool isMoved) {
    const HWND handle = window.handle;
    // Copied before WM_SIZE, whose handler may move or destroy the window; WM_MOVE then needs only
    // the handle and this copy.
    const CRect client = window.client;
    if (isSized) CallWindow(handle, WM_SIZE, SizeKind(window), MAKELPARAM(client.Width(), client.Height()));
    if (isMoved) CallWindow(handle, WM_MOVE, 0, MAKELPARAM(client.left, client.top));
}

BOOL PlaceWindow(const WINDOWPOS& wanted) {
    const HWND handle = wanted.hwnd;
    Window* found = WindowTree::Find(handle);
    if (!found) return FALSE;
    Window& window = *found;

    WINDOWPOS place = wanted;
    FillIn(place, window.frame);
    CallWindow(handle, WM_WINDOWPOSCHANGING, 0, reinterpret_cast<LPARAM>(&place));
    if (!WindowTree::Find(handle)) return FALSE;
    FillIn(place, window.frame);

    // Taken after WM_WINDOWPOSCHANGING, whose handler may itself have placed the window, and
    // before anything below overwrites them.
    const CRect old = window.frame, oldClient = window.client;
    const CRect frame(CPoint(place.x, place.y), CSize(place.cx, place.cy));
    // SWP_FRAMECHANGED counts as a new size, so the client area is measured again even when the
    // frame is equal.
    const bool isSized = frame.Size() != old.Size() || (place.flags & SWP_FRAMECHANGED);
    const bool isMoved = frame.TopLeft() != old.TopLeft();
    const bool isReordered = !(place.flags & SWP_NOZORDER) && Reorder(window, place.hwndInsertAfter);

    // The move comes first so that MeasureClient passes on a client rectangle already shifted with
    // the frame.
    if (isMoved) MoveClient(window, frame.left - old.left, frame.top - old.top);
    if (isSized) {
        window.frame = frame;
        MeasureClient(window);
        if (!WindowTree::Find(handle)) return FALSE;
    }
    if (isMoved || isSized) {
        ++layoutStamp;
        if (window.surface) window.surface->Place(window.frame);
    }
    if (!(place.flags & SWP_NOREDRAW) && (isSized || isMoved || (isReordered && window.parent))) RedrawMoved(window, old, isSized);

    // Hiding wins when both flags are set. Without either, a visible top-level window that came to
    // another place in the order is activated, unless it floats or the flags forbid it.
    if (place.flags & SWP_HIDEWINDOW)
        HideWindow(window);
    else if (place.flags & SWP_SHOWWINDOW)
        Show(window, !(place.flags & SWP_NOACTIVATE));
    else if (!window.parent && window.IsVisible() && !window.floats && isReordered && !(place.flags & SWP_NOACTIVATE))
        ActivateWindow(window, WA_ACTIVE);
    if (isSized || isMoved || isReordered) TellChange(handle, place, oldClient);
    return TRUE;
}

void HideWindow(Window& window) {
    const HWND handle = window.handle;
    if (!window.IsVisible()) return;
    CallWindow(handle, WM_SHOWWINDOW, FALSE, 0);
    if (!WindowTree::Find(handle)) return;
    window.style &= ~WS_VISIBLE;
    ++layoutStamp;
    ValidateTree(window);
    if (window.parent) InvalidateBehind(*window.parent, window.frame);
    LeaveWindow(window);
    // LeaveWindow may run handlers that destroy the window or show it again; the surface is hidden
    // only if neither happened.
    if (WindowTree::Find(handle) && window.surface && !window.IsVisible()) window.surface->Hide();
}

BOOL ShowWindowAs(Window& window, int how) {
    const HWND handle = window.handle;
    const BOOL wasVisible = window.IsVisible();
    if (how == SW_HIDE) {
        HideWindow(window);
        return wasVisible;
    }
    // SW_SHOWMINIMIZED passes this test, but the style check at the call of Show still keeps a
    // minimised window from being activated.
    const bool activates = how != SW_SHOWNOACTIVATE && how != SW_SHOWNA && how != SW_MINIMIZE;
    if (!window.parent) {
        if (how == SW_MINIMIZE || how == SW_SHOWMINIMIZED)
            ChangeState(window, WS_MINIMIZE);
        else if (how == SW_MAXIMIZE)
            ChangeState(window, WS_MAXIMIZE);
        else if (how == SW_RESTORE || how == SW_SHOWNORMAL || how == SW_SHOWNOACTIVATE)
            ChangeState(window, 0);
    }
    if (WindowTree::Find(handle)) Show(window, activates && !(window.style & WS_MINIMIZE));
    return wasVisible;
}

void FollowSurface(HWND handle, const CRect& frame) {
    Window* window = WindowTree::Find(handle);
    // An equal frame ends the round trip when the surface reports a place that PlaceWindow gave
    // it. While minimised, the old frame is kept.
    if (!window || window->frame == frame || (window->style & WS_MINIMIZE)) return;
    PlaceWindow({.hwnd = handle,
                 .x = frame.left,
                 .y = frame.top,
                 .cx = frame.Width(),
                 .cy = frame.Height(),
                 .flags = SWP_NOZORDER | SWP_NOACTIVATE});
}

void FollowSurfaceState(HWND handle, WPARAM state) {
    Window* window = WindowTree::Find(handle);
    if (!window || SizeKind(*window) == state) return;
    // Indexed by SIZE_RESTORED 0, SIZE_MINIMIZED 1 and SIZE_MAXIMIZED 2, so the state must be one
    // of these.
    const DWORD styles[] = {0, WS_MINIMIZE, WS_MAXIMIZE};
    SetState(*window, styles[state]);
    const bool isMinimised = state == SIZE_MINIMIZED;
    CallWindow(handle, WM_SIZE, state, isMinimised ? 0 : MAKELPARAM(window->client.Width(), window->client.Height()));
    window = WindowTree::Find(handle);
    if (!window || isMinimised) return;
    WakeQueue();  // it may draw again
    if (window == ActiveTopLevel() && !FocusedWindow()) FocusAgain(*window);
}
