/*
 * Finds the window for each mouse message and does what has to happen before the window gets it.
 * AimMouse picks the target by capture or hit test and rewrites the message in client or
 * non-client form; DeliverMouse then handles double clicks, hooks, leave notices, activation and
 * the cursor, and says whether the message goes on. They share the captured window, the hovered
 * window and the last press, kept as handles because a window may be destroyed between two
 * messages. The pointer's newest place is kept apart from this, for GetCursorPos.
 */
#include "platform/inside/window/pointer.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/keys.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

#include <QApplication>
#include <QCursor>
#include <QPointer>

#include <algorithm>

namespace {

HWND captured = nullptr;
// QPointer turns null when the widget is deleted, so CaptureMouse never releases through a
// dangling pointer.
QPointer<QWidget> grabbing;  // holds the screen's pointer for the captured window

// The client area and the frame count as two places: going from one to the other in the same
// window is a leave too.
struct Hover {
    HWND window = nullptr;
    bool isClient = true;
    bool operator==(const Hover&) const = default;
} hovered;

// Holds only while isPlaceKnown is true; otherwise GetCursorPos asks Qt.
CPoint newestPlace;
bool isPlaceKnown = false;

struct Press {
    HWND window = nullptr;
    UINT message = 0;
    CPoint place;
    DWORD time = 0;
} lastPress;

bool IsPress(UINT message) {
    return message == WM_LBUTTONDOWN || message == WM_RBUTTONDOWN || message == WM_MBUTTONDOWN || message == WM_NCLBUTTONDOWN ||
           message == WM_NCRBUTTONDOWN;
}

// The place is in the parent's client coordinates and is converted at each level, while the screen
// position goes down unchanged for WM_NCHITTEST.
Hit HitTest(Window& window, CPoint place, CPoint screen) {
    if (!window.IsVisible() || !window.frame.PtInRect(place)) return {};
    const CPoint inFrame = place - window.frame.TopLeft();
    if (window.shape && !window.shape->contains(QPoint(inFrame.x, inFrame.y))) return {};
    const HWND handle = window.handle;
    // A disabled child lets its parent take the hit. A disabled top-level window is reported with
    // HTERROR, so that DeliverMouse can point to its popup.
    if (!window.IsEnabled()) return window.parent ? Hit{} : Hit{handle, HTERROR};

    if (window.client.PtInRect(place)) {
        const CPoint inClient = place - window.client.TopLeft();
        // Children are asked from the first on, and the first hit wins. The size is read anew each
        // time because handlers of WM_NCHITTEST may change the list, or end this window.
        for (std::size_t i = 0; i < window.children.size(); ++i) {
            const Hit hit = HitTest(*window.children[i], inClient, screen);
            if (hit.window) return hit;
            if (!WindowTree::Find(handle)) return {};
        }
    }
    const int code = static_cast<int>(CallWindow(handle, WM_NCHITTEST, 0, MAKELPARAM(screen.x, screen.y)));
    // HTTRANSPARENT gives the place to the next sibling, or else to the parent.
    return code == HTTRANSPARENT ? Hit{} : Hit{handle, code};
}

bool IsPassedBy(const Window& top) {
    return top.floats && !top.IsEnabled();
}

// Popups are in front of everything. Behind them it is the window that the screen told of the pointer, unless a press keeps
// the pointer there.
Hit HitTest(CPoint screen, HWND told) {
    const auto isHere = [&](const Window& top) {
        return top.IsVisible() && !(top.style & WS_MINIMIZE) && !IsPassedBy(top) && top.frame.PtInRect(screen);
    };
    // Floating windows are tried in the first round. In the second the window that the screen
    // named comes first, and its answer is final even when it is empty.
    for (const bool floats : {true, false}) {
        Window* top = WindowTree::Find(told);
        if (!floats && top && isHere(*top)) return HitTest(*top, screen, screen);
        for (std::size_t i = 0; i < WindowTree::TopLevels().size(); ++i) {
            top = WindowTree::TopLevels()[i];
            if (top->floats != floats || !isHere(*top)) continue;
            const Hit hit = HitTest(*top, screen, screen);
            if (hit.window) return hit;
        }
    }
    return {};
}

void Grab(Window& window) {
    SurfaceWidget* surface = window.Top().surface.get();
    if (!surface || grabbing == surface) return;
    grabbing = surface;
    // Qt lets only visible widgets grab the mouse, so the surface has to be shown first.
    surface->ShowNow();
    surface->grabMouse();
}

void HoverOver(Hover now) {
    if (now == hovered) return;
    const Hover old = std::exchange(hovered, now);
    Window* window = WindowTree::Find(old.window);
    if (!window) return;
    bool& tracks = old.isClient ? window->tracksLeave : window->tracksFrameLeave;
    // A request for a leave notice is good for one notice; the window must call TrackLeave again
    // for the next.
    if (std::exchange(tracks, false)) PostMessage(old.window, old.isClient ? WM_MOUSELEAVE : WM_NCMOUSELEAVE);
}

// Whether it is the second of two quick clicks, though perhaps in another window than the first.
bool NoticeDoubleClick(MSG* message) {
    const Press press{message->hwnd, message->message, message->pt, message->time};
    // The times are unsigned, so the difference holds when the clock wraps. The distance is
    // doubled because the metric is the full width: 4 allows 2 pixels to either side.
    const bool isQuick = press.time - lastPress.time <= static_cast<DWORD>(QApplication::doubleClickInterval()) &&
                         std::abs(press.place.x - lastPress.place.x) * 2 <= GetSystemMetrics(SM_CXDOUBLECLK) &&
                         std::abs(press.place.y - lastPress.place.y) * 2 <= GetSystemMetrics(SM_CYDOUBLECLK);
    const bool isSecond = isQuick && press.window == lastPress.window && press.message == lastPress.message;
    // After a double click the record is emptied, so a third quick press starts a new pair.
    lastPress = isSecond ? Press{} : press;
    // Down and double-click numbers are 2 apart: WM_LBUTTONDOWN 0x201 becomes WM_LBUTTONDBLCLK
    // 0x203.
    if (isSecond) message->message += 2;
    return isQuick;
}

// The first click has opened a window; the second isn't for the one behind it, which the screen has perhaps raised.
bool StaysBehind(const MSG& message) {
    // The message's window must exist here; DeliverMouse has checked it.
    const Window& pressed = WindowTree::Find(message.hwnd)->Top();
    Window* opened = BroughtForward();
    if (pressed.floats || !opened || opened == &pressed) return false;
    ActivateWindow(*opened, WA_ACTIVE);
    return true;
}

// Whether the window gets the press that has perhaps activated it.
bool ActivateByPress(const MSG& message, int code) {
    const Window* window = WindowTree::Find(message.hwnd);
    const HWND top = window->Top().handle;
    const LRESULT answer = CallWindow(message.hwnd, WM_MOUSEACTIVATE, reinterpret_cast<WPARAM>(top),
                                      MAKELPARAM(code, static_cast<int>(message.message)));
    // Looked up again since the handler of WM_MOUSEACTIVATE may have destroyed it. The answer
    // decides separately on activation and on whether the press is passed on.
    Window* topLevel = WindowTree::Find(top);
    const bool activates = answer != MA_NOACTIVATE && answer != MA_NOACTIVATEANDEAT;
    if (topLevel && activates && !topLevel->floats) ActivateWindow(*topLevel, WA_CLICKACTIVE);
    ForgetBroughtForward();
    return answer != MA_ACTIVATEANDEAT && answer != MA_NOACTIVATEANDEAT;
}

// A press beside a modal dialog shows where the program waits.
void PointToPopup(const MSG& message) {
    Window* disabled = WindowTree::Find(message.hwnd);
    if (!IsPress(message.message) || !disabled) return;
    MessageBeep();
    if (Window* popup = EnabledPopupOf(*disabled)) ActivateWindow(*popup, WA_CLICKACTIVE);
}

void AimWheel(MSG* message) {
    const Window* under = WindowTree::Find(message->hwnd);
    // The wheel goes to the focused window during capture or over a floating window, otherwise to
    // the one under the pointer. Its place stays in screen coordinates.
    if (captured || !under || under->Top().floats)
        if (const Window* focused = FocusedWindow()) message->hwnd = focused->handle;
    message->lParam = MAKELPARAM(message->pt.x, message->pt.y);
}

}  // namespace

Hit HitTest(CPoint screen) {
    return HitTest(screen, nullptr);
}

bool AimMouse(HWND topLevel, WPARAM held, MSG* message) {
    const CPoint screen = message->pt;
    // The captured window gets client messages wherever the pointer is, so its coordinates may be
    // negative or beyond its size.
    Hit hit{captured, HTCLIENT};
    if (!captured) {
        hit = HitTest(screen, topLevel);
    }
    Window* window = WindowTree::Find(hit.window);
    message->hwnd = window ? hit.window : nullptr;
    if (!window) return false;
    if (message->message == WM_MOUSEWHEEL) {
        AimWheel(message);
        return hit.code != HTERROR;
    }
    if (hit.code == HTCLIENT) {
        CRect place(screen, CSize());
        MapWindowPoints(nullptr, window->object, place);
        message->wParam = held;
        message->lParam = MAKELPARAM(place.left, place.top);
        return true;
    }
    // Client and non-client numbers run in parallel, 0x160 apart: WM_LBUTTONDOWN 0x201 becomes
    // WM_NCLBUTTONDOWN 0xA1. DeliverMouse tells them apart by this and reads the hit code back
    // from wParam.
    message->message -= WM_MOUSEMOVE - WM_NCMOUSEMOVE;
    message->wParam = static_cast<WPARAM>(hit.code);
    message->lParam = MAKELPARAM(screen.x, screen.y);
    return true;
}

bool DeliverMouse(MSG* message) {
    const bool isClient = message->message >= WM_MOUSEMOVE;
    const int code = isClient ? HTCLIENT : static_cast<int>(message->wParam);
    if (message->message == WM_MOUSEWHEEL) return !MouseHooksKeep(*message, code);
    const bool isPress = IsPress(message->message);
    // Noted before the hooks are asked, so they see the double click, and a press that they keep
    // still counts as the last one.
    const bool isQuick = isPress && NoticeDoubleClick(message);
    if (MouseHooksKeep(*message, code)) return false;
    if (code == HTERROR) {
        PointToPopup(*message);
        return false;
    }
    if (!WindowTree::Find(message->hwnd)) return false;
    HoverOver({message->hwnd, isClient});
    // During capture the window gets the message without activation and without WM_SETCURSOR.
    if (captured) return true;

    const HWND window = message->hwnd;
    if (isQuick && StaysBehind(*message)) return false;
    if (isPress && !ActivateByPress(*message, code)) return false;
    CallWindow(window, WM_SETCURSOR, reinterpret_cast<WPARAM>(window), MAKELPARAM(code, static_cast<int>(message->message)));
    return WindowTree::Find(window);
}

Window* CapturedWindow() {
    return WindowTree::Find(captured);
}

void CaptureMouse(Window* window) {
    const HWND now = window ? window->handle : nullptr;
    if (now == captured) return;
    // Changed before WM_CAPTURECHANGED is sent, so a handler that asks for the capture already
    // finds the new state.
    const HWND old = std::exchange(captured, now);
    if (grabbing) grabbing->releaseMouse();
    grabbing = nullptr;
    // While a button is held Qt itself keeps sending the mouse to the pressed widget; an explicit
    // grab is needed only without one.
    if (window && !HeldButtons()) Grab(*window);
    CallWindow(old, WM_CAPTURECHANGED, 0, reinterpret_cast<LPARAM>(now));
}

void PointerIsAt(CPoint screen) {
    newestPlace = screen;
    isPlaceKnown = true;
}

void PointerIsAway() {
    isPlaceKnown = false;
    // A capture taken with a button down has no grab yet; this makes up for it when the pointer
    // goes away after the release.
    if (Window* window = CapturedWindow(); window && !HeldButtons()) Grab(*window);
}

void PointerHasLeft() {
    if (!captured) HoverOver({});
}

void ForgetPointer(const Window& window) {
    const Window* holder = CapturedWindow();
    if (holder && WindowTree::IsInside(*holder, window)) CaptureMouse(nullptr);
    const Window* under = WindowTree::Find(hovered.window);
    // Also clears the record when the hovered window no longer exists.
    if (!under || WindowTree::IsInside(*under, window)) HoverOver({});
}

BOOL TrackLeave(Window& window, UINT flags) {
    const bool isClient = !(flags & TME_NONCLIENT);
    bool& tracks = isClient ? window.tracksLeave : window.tracksFrameLeave;
    tracks = !(flags & TME_CANCEL);
    // If the pointer is already known to be elsewhere, no later move would cause the notice, so it
    // is posted at once.
    const bool isElsewhere = hovered.window && hovered != Hover{window.handle, isClient};
    if (tracks && isElsewhere) {
        tracks = false;
        PostMessage(window.handle, isClient ? WM_MOUSELEAVE : WM_NCMOUSELEAVE);
    }
    return TRUE;
}

CPoint GetCursorPos() {
    if (isPlaceKnown) return newestPlace;
    const QPoint place = QCursor::pos();
    return {place.x(), place.y()};
}

void SetCursorPos(int x, int y) {
    QCursor::setPos(x, y);
}

void SetCursor(Cursor cursor) {
    // The order must match the enumerators of Cursor, which is used as the index.
    static constexpr Qt::CursorShape shapes[] = {
        Qt::ArrowCursor,     Qt::IBeamCursor,     Qt::WaitCursor,    Qt::PointingHandCursor, Qt::SizeHorCursor, Qt::SizeVerCursor,
        Qt::SizeFDiagCursor, Qt::SizeBDiagCursor, Qt::SizeAllCursor, Qt::ForbiddenCursor,    Qt::CrossCursor};
    const Window* window = WindowTree::Find(captured ? captured : hovered.window);
    if (!window) window = ActiveTopLevel();
    SurfaceWidget* surface = window ? window->Top().surface.get() : nullptr;
    const Qt::CursorShape shape = shapes[static_cast<int>(cursor)];
    if (surface && surface->cursor().shape() != shape) surface->setCursor(shape);
}
