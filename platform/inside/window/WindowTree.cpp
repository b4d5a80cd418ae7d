/*
 * Holds the windows as a tree, gives out their handles and carries messages to their objects. A
 * handle leads to a slot in a fixed table, and code that has sent a message looks there again,
 * since the handler may have destroyed the window. Destruction takes windows out of the tree and
 * collects them in a Grave, which is emptied once none of them is handling a message; the
 * Answering objects on the stack keep that count. The names of top-level windows lie apart under a
 * lock, so that they can be listed without touching the tree.
 */
#include "platform/inside/window/WindowTree.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/SurfaceWidget.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <map>
#include <mutex>

// Windows that were destroyed together, while one of them was still handling messages.
struct Grave {
    // The sum over all its windows; the Answering that brings it to 0 buries them.
    int answering = 0;
    std::vector<std::unique_ptr<Window>> windows;
};

namespace {

constexpr std::uintptr_t handlesPerProgram = 100000;
std::array<std::atomic<Window*>, handlesPerProgram> places;  // other threads only ask whether there is one

WindowTree::Answering* innermost = nullptr;

std::mutex namesLock;
std::map<HWND, LocalWindow> names;  // of the top-level windows

std::uintptr_t SlotOf(HWND handle) {
    const auto number = reinterpret_cast<std::uintptr_t>(handle);
    // In program 3, handle 300042 gives slot 42, while 400042 belongs to another program and gives
    // 0. Slot 0 is never handed out, so null and foreign handles find nothing.
    return number / handlesPerProgram == ProgramNumber() ? number % handlesPerProgram : 0;
}

HWND TakeHandle(Window& window) {
    static std::uintptr_t last = 0;
    for (std::uintptr_t tried = 1; tried < handlesPerProgram; ++tried) {
        // Runs from 1 to 99999 and then starts at 1 again. Going on from the last slot keeps a
        // freed handle from being reused at once, so a stale one doesn't soon name another window.
        last = last % (handlesPerProgram - 1) + 1;
        if (places[last]) continue;
        places[last] = &window;
        return reinterpret_cast<HWND>(ProgramNumber() * handlesPerProgram + last);
    }
    return nullptr;
}

}  // namespace

bool IsLocalWindow(HWND handle) {
    return places[SlotOf(handle)] != nullptr;
}

std::vector<LocalWindow> LocalTopLevelWindows() {
    std::lock_guard lock(namesLock);
    std::vector<LocalWindow> found;
    for (const auto& [handle, window] : names) found.push_back(window);
    return found;
}

void WindowTree::Publish(const Window& window) {
    if (window.parent) return;
    std::lock_guard lock(namesLock);
    names[window.handle] = {window.handle, window.className, window.text};
}

Window* WindowTree::Find(HWND handle) {
    return places[SlotOf(handle)].load(std::memory_order_relaxed);
}

std::vector<Window*>& WindowTree::TopLevels() {
    static std::vector<Window*> windows;
    return windows;
}

std::vector<Window*>& WindowTree::Siblings(Window& window) {
    return window.parent ? window.parent->children : TopLevels();
}

bool WindowTree::IsInside(const Window& window, const Window& ancestor) {
    for (const Window* each = &window; each; each = each->parent)
        if (each == &ancestor) return true;
    return false;
}

Window* WindowTree::Create(const NewWindow& wanted, CWnd* object) {
    const bool isChild = (wanted.style & WS_CHILD) && wanted.parentOrOwner;
    // End goes on until its window has no children left, so an ending parent takes no new ones.
    if (isChild && wanted.parentOrOwner->isEnding) return nullptr;
    auto made = std::make_unique<Window>();
    Window& window = *made;
    window.handle = TakeHandle(window);
    if (!window.handle) return nullptr;
    // The tree holds a bare pointer from here on; End passes the ownership to a Grave.
    made.release();
    window.className = wanted.className;
    window.text = wanted.text;
    // Whatever was asked for, a window starts hidden and neither minimised nor maximised.
    window.style = wanted.style & ~(WS_VISIBLE | WS_MINIMIZE | WS_MAXIMIZE);
    window.exStyle = wanted.exStyle;
    window.id = wanted.id;
    if (isChild) {
        window.parent = wanted.parentOrOwner;
        // Lists have the topmost first: a new child goes below its siblings, a new top-level
        // window before all others.
        window.parent->children.push_back(&window);
    } else {
        // An owner is always a top-level window, even if the caller names a child.
        if (wanted.parentOrOwner) window.owner = &wanted.parentOrOwner->Top();
        window.floats = (wanted.exStyle & WS_EX_NOACTIVATE) || (wanted.style & (WS_CHILD | WS_DISABLED));
        TopLevels().insert(TopLevels().begin(), &window);
        Publish(window);
    }
    window.client = window.frame = wanted.frame;
    ++layoutStamp;

    window.behavior = MakeWindowBehavior(window.className);
    window.plain = MakePlainObject(window.className);
    window.plain->m_hWnd = window.handle;
    // The plain object answers from the start, so the first messages find a receiver even if the
    // caller brings no object.
    window.object = window.plain.get();
    if (object) Attach(window, *object);

    // Kept apart because the messages below may destroy the window, after which its memory may be
    // gone.
    const HWND handle = window.handle;
    CallWindow(handle, WM_NCCREATE, 0, 0);
    if (Find(handle)) MeasureClient(window);
    // An answer of -1 to WM_CREATE refuses the window.
    if (Find(handle) && CallWindow(handle, WM_CREATE, 0, 0) == -1) Destroy(window);
    if (!Find(handle)) return nullptr;
    TellPlace(window, true, true);
    return Find(handle);
}

void WindowTree::Attach(Window& window, CWnd& object) {
    if (object.m_gone) Forget(object);
    object.m_hWnd = window.handle;
    window.object = &object;
    // Called last, so that the object can already use its window.
    object.PreSubclassWindow();
}

void WindowTree::Detach(CWnd& object) {
    if (Window* window = Find(&object); window && window->object == &object && window->plain.get() != &object)
        window->object = window->plain.get();
    object.m_hWnd = nullptr;
}

void WindowTree::Forget(CWnd& object) {
    // Keeps Bury from calling an object that no longer exists.
    if (object.m_gone && object.m_gone->object == &object) object.m_gone->object = nullptr;
    object.m_gone = nullptr;
    Window* window = Find(&object);
    if (!window || window->object != &object) return;
    // The plain object takes over first, so that the messages of the destruction don't reach the
    // object that is going.
    window->object = window->plain.get();
    if (window->object != &object) Destroy(*window);
}

bool WindowTree::PutBelow(Window& window, const Window* above) {
    auto& siblings = Siblings(window);
    auto from = std::ranges::find(siblings, &window);
    auto to = siblings.begin();
    if (above) {
        to = std::ranges::find(siblings, above);
        if (to == siblings.end() || above == &window) return false;
        ++to;
    }
    if (to == from || to == from + 1) return false;
    // Rotating moves one window and keeps the order of the others. In A B C D, putting D below A
    // gives A D B C, and putting A below C gives B C A D.
    if (to < from)
        std::rotate(to, from, from + 1);
    else
        std::rotate(from, from + 1, to);
    ++layoutStamp;
    return true;
}

bool WindowTree::PutToBottom(Window& window) {
    const auto& siblings = Siblings(window);
    return siblings.back() != &window && PutBelow(window, siblings.back());
}

void WindowTree::Destroy(Window& window) {
    // A handler that destroys its window again during the destruction ends here.
    if (window.isEnding) return;
    window.isEnding = true;
    const HWND handle = window.handle;
    if (window.IsVisible()) HideWindow(window);
    if (!Find(handle)) return;

    // Handles, because each destruction changes the list of top-level windows and may take others
    // of these along.
    std::vector<HWND> owned;
    for (const Window* each : TopLevels())
        if (each->owner == &window) owned.push_back(each->handle);
    for (HWND each : owned)
        if (Window* popup = Find(each)) Destroy(*popup);

    if (!Find(handle)) return;
    auto grave = std::make_shared<Grave>();
    End(window, grave);
    // Otherwise the last Answering buries them when its message returns.
    if (grave->answering == 0) Bury(*grave);
}

void WindowTree::End(Window& window, const std::shared_ptr<Grave>& grave) {
    const HWND handle = window.handle;
    window.isEnding = true;
    // A window hears WM_DESTROY while its children still exist, and WM_NCDESTROY after they have
    // ended.
    CallWindow(handle, WM_DESTROY, 0, 0);
    while (Find(handle) && !window.children.empty()) End(*window.children.front(), grave);
    CallWindow(handle, WM_NCDESTROY, 0, 0);
    if (!Find(handle)) return;

    LeaveWindow(window);
    if (!Find(handle)) return;
    ValidateTree(window);
    ForgetWindow(handle);
    for (Window* each : TopLevels())
        if (each->owner == &window) each->owner = nullptr;  // opened while the owner was ending
    if (!window.parent) {
        PostMessage(nullptr, WM_NULL);  // a modal loop may be waiting for its end
        std::lock_guard lock(namesLock);
        names.erase(window.handle);
    }
    // From here on Find gives null, so no new message reaches the window; those under way still
    // have its memory.
    places[SlotOf(handle)] = nullptr;
    std::erase(Siblings(window), &window);
    if (window.surface) SurfaceWidget::LetGo(std::move(window.surface));
    ++layoutStamp;

    window.plain->m_hWnd = nullptr;
    if (window.object) {
        window.object->m_hWnd = nullptr;
        window.object->m_gone = &window;
    }
    window.grave = grave;
    // A window two messages deep and a child handling one make 3, and each that returns takes one
    // off.
    grave->answering += window.answering;
    grave->windows.emplace_back(&window);
}

void WindowTree::Bury(Grave& grave) {
    // Moved out first: the windows and their grave hold each other, and this breaks the circle.
    // They are freed when this function returns.
    const auto windows = std::move(grave.windows);
    for (const auto& window : windows) {
        CWnd* object = std::exchange(window->object, nullptr);
        if (!object) continue;
        // Cleared before the call and not touched after it, because objects commonly delete
        // themselves in PostNcDestroy.
        object->m_gone = nullptr;
        object->PostNcDestroy();
    }
}

void WindowTree::DestroyAll() {
    while (!TopLevels().empty()) Destroy(*TopLevels().back());
}

WindowTree::Answering::Answering(Window& window, UINT theMessage, WPARAM theWParam, LPARAM theLParam)
    : message(theMessage), wParam(theWParam), lParam(theLParam), m_window(window), m_outer(innermost) {
    ++window.answering;
    innermost = this;
}

WindowTree::Answering::~Answering() {
    innermost = m_outer;
    --m_window.answering;
    // The copy keeps the grave alive while Bury frees the windows that share it.
    if (const auto grave = m_window.grave; grave && --grave->answering == 0) Bury(*grave);
}

const WindowTree::Answering* WindowTree::Answering::Of(const CWnd& object) {
    // Goes from the newest message outwards, so of nested messages to one object the latest is
    // found; null if it is handling none.
    for (const Answering* each = innermost; each; each = each->m_outer)
        if (each->m_window.object == &object) return each;
    return nullptr;
}

LRESULT CallWindow(HWND handle, UINT message, WPARAM wParam, LPARAM lParam) {
    Window* window = WindowTree::Find(handle);
    if (!window) return 0;
    // Keeps the window's memory until the message has returned, even if the handler destroys it;
    // so hasBegunPaint can still be read below.
    WindowTree::Answering answering(*window, message, wParam, lParam);
    if (message != WM_PAINT) return window->object->WindowProc(message, wParam, lParam);
    window->hasBegunPaint = false;
    const LRESULT result = window->object->WindowProc(message, wParam, lParam);
    if (!window->hasBegunPaint) BeginPaint(handle);  // a window that never paints would be asked for ever
    return result;
}
