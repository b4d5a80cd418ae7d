/*
 * Keeps which top-level window is active and which window has the keyboard, and tells windows when
 * either changes. The two are tied: focusing a window first activates its top level, and a top
 * level that loses activation keeps its focused window in lastFocus for FocusAgain. Requests from
 * the program come in through FocusWindow and ActivateWindow, news from the screen through
 * SurfaceActivated and ProgramDeactivated. The shared state is held as handles, because handlers
 * called on the way may destroy windows or move the focus, so the code looks windows up again
 * after such calls.
 */
#include "platform/inside/window/activation.h"

#include "platform/inside/window/composition.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/keys.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/pointer.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/systemmove.h"
#include "platform/inside/window/WindowTree.h"

#include <QApplication>

namespace {

HWND active = nullptr;
HWND focused = nullptr;
HWND asked = nullptr;
HWND broughtForward = nullptr;

LPARAM AsParameter(HWND window) {
    return reinterpret_cast<LPARAM>(window);
}

// The handles are copied first, since a handler may create, destroy or reorder top levels while
// the loop runs.
void TellProgram(bool isActive) {
    std::vector<HWND> windows;
    for (const Window* top : WindowTree::TopLevels()) windows.push_back(top->handle);
    for (HWND window : windows) CallWindow(window, WM_ACTIVATEAPP, isActive, 0);
}

// Clears active before it sends anything, so a handler may activate a window of its own, which
// ActivateWindow notices afterwards. The focus is noted before the messages too, as they may move
// it.
void Deactivate(HWND next) {
    Window* old = WindowTree::Find(std::exchange(active, nullptr));
    if (!old) return;
    const HWND handle = old->handle;
    const Window* holder = FocusedWindow();
    if (holder && WindowTree::IsInside(*holder, *old)) old->lastFocus = focused;
    CallWindow(handle, WM_NCACTIVATE, FALSE, 0);
    CallWindow(handle, WM_ACTIVATE, WA_INACTIVE, AsParameter(next));
}

bool CanActivate(const Window& top) {
    return top.IsVisible() && top.IsEnabled() && !top.floats && !top.isEnding && !(top.style & WS_MINIMIZE);
}

// The owner comes before the z-order: closing a dialog returns to the window it belongs to, even
// if another one lies higher.
Window* NextToActivate(const Window& leaving) {
    if (leaving.owner && CanActivate(*leaving.owner)) return leaving.owner;
    for (Window* top : WindowTree::TopLevels())
        if (top != &leaving && CanActivate(*top)) return top;
    return nullptr;
}

// What the screen tells of other windows meanwhile is older than what it was asked for.
bool IsComingForward(HWND topLevel) {
    const Window* window = WindowTree::Find(topLevel);
    return window && window->surface && window->surface->IsComingForward();
}

// One disabled or ending ancestor is enough to refuse the focus.
bool IsFocusable(const Window& window) {
    for (const Window* each = &window; each; each = each->parent)
        if (!each->IsEnabled() || each->isEnding) return false;
    return true;
}

}  // namespace

Window* FocusedWindow() {
    return WindowTree::Find(focused);
}

Window* ActiveTopLevel() {
    return WindowTree::Find(active);
}

void FocusWindow(Window* window) {
    const HWND next = window ? window->handle : nullptr;
    if (next == focused || (window && !IsFocusable(*window))) return;
    if (window && !window->Top().IsVisible()) {
        window->Top().lastFocus = next;  // until it shows
        return;
    }
    FinishComposition(true);
    window = WindowTree::Find(next);
    if (window && !window->Top().floats && window->Top().handle != active) {
        // Noted before the activation, so that a FocusAgain meanwhile picks this window and not
        // the earlier one.
        window->Top().lastFocus = next;
        ActivateWindow(window->Top(), WA_ACTIVE);
        // Handlers of the activation may already have moved the focus here, or destroyed the
        // window.
        if (focused == next || !WindowTree::Find(next)) return;
    }
    const HWND old = std::exchange(focused, next);
    CallWindow(old, WM_KILLFOCUS, reinterpret_cast<WPARAM>(next), 0);
    // If the loser's handler has moved the focus elsewhere, this window must not hear that it
    // gained it.
    if (focused == next) CallWindow(next, WM_SETFOCUS, reinterpret_cast<WPARAM>(old), 0);
    TellInputMethod();
}

void TellInputMethod() {
    CompositionPlace place;
    const bool takesText = focused && CallWindow(focused, WM_COMPOSITIONPLACE, 0, reinterpret_cast<LPARAM>(&place));
    // Looked up only after the question, whose handler may have changed the focus.
    Window* window = FocusedWindow();
    if (!window || !window->Top().surface) return;
    const QRect caret = QtRect(place.caret).translated(VisiblePartOf(*window).clientOrigin);
    window->Top().surface->ComposeAt(takesText ? std::optional(caret) : std::nullopt);
}

Window* BroughtForward() {
    Window* window = WindowTree::Find(broughtForward);
    return window && CanActivate(*window) ? window : nullptr;
}

void ForgetBroughtForward() {
    broughtForward = nullptr;
}

void FocusAgain(Window& top) {
    Window* last = WindowTree::Find(top.lastFocus);
    FocusWindow(last && last->IsVisible() && last->IsEnabled() ? last : &top);
}

void ActivateWindow(Window& top, WPARAM how) {
    if (top.isEnding) return;
    const HWND handle = top.handle;
    if (top.surface && !top.surface->isActiveWindow()) {
        // Set before BringForward, so that SurfaceActivated can compare with it however soon the
        // news arrives.
        asked = broughtForward = handle;
        top.surface->BringForward();
    }
    if (active == handle) return;
    const HWND old = active;
    const bool wakesProgram = !active;
    Deactivate(handle);
    // Stops if the old window's handlers have destroyed this one or activated another.
    if (!WindowTree::Find(handle) || active) return;
    active = handle;
    WindowTree::PutBelow(top, nullptr);
    if (wakesProgram) TellProgram(true);
    CallWindow(handle, WM_NCACTIVATE, TRUE, 0);
    CallWindow(handle, WM_ACTIVATE, how, AsParameter(old));
}

void LeaveWindow(Window& window) {
    const HWND handle = window.handle;
    ForgetPointer(window);
    const Window* holder = FocusedWindow();
    const bool hasFocus = holder && WindowTree::IsInside(*holder, window);
    if (active == handle) {
        if (Window* next = NextToActivate(window))
            ActivateWindow(*next, WA_ACTIVE);
        else
            Deactivate(nullptr);
    }
    if (!hasFocus || !WindowTree::Find(handle)) return;
    // The activation above may have moved the focus out already; only a focus still inside is
    // passed to the parent.
    holder = FocusedWindow();
    if (!holder || !WindowTree::IsInside(*holder, window)) return;
    Window* parent = window.parent;
    FocusWindow(parent && IsFocusable(*parent) ? parent : nullptr);
}

// Follows the whole chain of owners, so a dialog opened by a dialog counts as well; the topmost
// match wins.
Window* EnabledPopupOf(Window& top) {
    for (Window* each : WindowTree::TopLevels())
        for (const Window* owner = each->owner; owner; owner = owner->owner)
            if (owner == &top && CanActivate(*each)) return each;
    return nullptr;
}

void SurfaceActivated(HWND handle) {
    Window* window = WindowTree::Find(handle);
    // With A asked for and still coming forward, news that B is active is ignored.
    const bool isOldNews = asked != handle && IsComingForward(asked);
    if (!window || window->floats || isOldNews || !window->surface || !window->surface->isActiveWindow()) return;
    asked = nullptr;
    if (!window->IsEnabled())
        if (Window* popup = EnabledPopupOf(*window)) window = popup;
    ActivateWindow(*window, WA_ACTIVE);
}

void ProgramDeactivated() {
    if (!active || IsSystemMoving() || QGuiApplication::applicationState() == Qt::ApplicationActive) return;
    LetGoOfKeys();
    // Must come before the focus is dropped, or lastFocus would not be recorded for the return.
    Deactivate(nullptr);
    FocusWindow(nullptr);
    TellProgram(false);
}
