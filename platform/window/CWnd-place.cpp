/*
 * Answers where a window stands among parents, owners and siblings, and converts, moves and
 * centres it. A child's frame and client area are kept relative to its parent's client area, a
 * top-level window's to the screen; ClientCorner adds them up, and the conversions between windows
 * rest on it. Moving goes through SetWindowPos, which turns the order into a handle and leaves the
 * rest to PlaceWindow. Queries on an object without a window give null, zero or an empty
 * rectangle.
 */
#include "platform/inside/paint/objects.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/window/PlaceOnScreen.h"

// Where a window is: among its kin and on the screen.

namespace {

// The special windows are told by their address, as they have no handle of their own. wndTop needs
// no line: its null handle is HWND_TOP, which a null pointer gives as well.
HWND PlaceInOrder(const CWnd* after) {
    if (after == &CWnd::wndBottom) return HWND_BOTTOM;
    if (after == &CWnd::wndTopMost) return HWND_TOPMOST;
    if (after == &CWnd::wndNoTopMost) return HWND_NOTOPMOST;
    return after ? after->m_hWnd : HWND_TOP;
}

// Null gives the screen's origin. A client area at 10, 20 in a dialog whose own is at 100, 80
// gives 110, 100.
CPoint ClientCorner(const CWnd* object) {
    CPoint corner;
    for (const Window* window = WindowTree::Find(object); window; window = window->parent)
        corner.Offset(window->client.left, window->client.top);
    return corner;
}

}  // namespace

CWnd* CWnd::GetParent() const {
    const Window* window = WindowTree::Find(this);
    return window ? ObjectOf(window->parent ? window->parent : window->owner) : nullptr;
}

CWnd* CWnd::GetTopLevelParent() const {
    const Window* window = WindowTree::Find(this);
    return window ? window->Top().object : nullptr;
}

CWnd* CWnd::GetWindow(UINT direction) const {
    Window* window = WindowTree::Find(this);
    if (!window) return nullptr;
    if (direction == GW_OWNER) return ObjectOf(window->owner);
    if (direction == GW_CHILD) return window->children.empty() ? nullptr : window->children.front()->object;
    const auto& siblings = WindowTree::Siblings(*window);
    const auto own = std::ranges::find(siblings, window);
    switch (direction) {
        case GW_HWNDFIRST: return siblings.front()->object;
        case GW_HWNDLAST: return siblings.back()->object;
        case GW_HWNDNEXT: return own + 1 == siblings.end() ? nullptr : own[1]->object;
        case GW_HWNDPREV: return own == siblings.begin() ? nullptr : own[-1]->object;
        default: return nullptr;
    }
}

// Looks at direct children only; of several with the same id the first counts.
CWnd* CWnd::GetDlgItem(int id) const {
    const Window* window = WindowTree::Find(this);
    if (!window) return nullptr;
    for (const Window* child : window->children)
        if (child->id == id) return child->object;
    return nullptr;
}

int CWnd::GetDlgCtrlID() const {
    const Window* window = WindowTree::Find(this);
    return window ? window->id : 0;
}

void CWnd::SetDlgCtrlID(int id) {
    if (Window* window = WindowTree::Find(this)) window->id = id;
}

BOOL CWnd::IsChild(const CWnd* other) const {
    const Window *window = WindowTree::Find(this), *inner = WindowTree::Find(other);
    return window && inner && window != inner && WindowTree::IsInside(*inner, *window);
}

void CWnd::BringWindowToTop() {
    SetWindowPos(&wndTop, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE);
}

CRect CWnd::GetWindowRect() const {
    const Window* window = WindowTree::Find(this);
    if (!window) return {};
    CRect frame = window->frame;
    if (window->parent) MapWindowPoints(window->parent->object, nullptr, frame);
    return frame;
}

CRect CWnd::GetClientRect() const {
    const Window* window = WindowTree::Find(this);
    return window ? CRect(CPoint(), window->client.Size()) : CRect();
}

void CWnd::MoveWindow(const RECT& rect, BOOL repaint) {
    MoveWindow(rect.left, rect.top, rect.right - rect.left, rect.bottom - rect.top, repaint);
}

void CWnd::MoveWindow(int x, int y, int width, int height, BOOL repaint) {
    // The null would mean HWND_TOP, but SWP_NOZORDER keeps the order as it is.
    SetWindowPos(nullptr, x, y, width, height, SWP_NOZORDER | SWP_NOACTIVATE | (repaint ? 0 : SWP_NOREDRAW));
}

BOOL CWnd::SetWindowPos(const CWnd* insertAfter, int x, int y, int cx, int cy, UINT flags) {
    return PlaceWindow(
        {.hwnd = m_hWnd, .hwndInsertAfter = PlaceInOrder(insertAfter), .x = x, .y = y, .cx = cx, .cy = cy, .flags = flags});
}

void CWnd::CenterWindow(CWnd* over) {
    const Window* window = WindowTree::Find(this);
    if (!window) return;
    const CSize size = window->frame.Size();
    // A child is centred in its parent, and over is ignored. 300 pixels in a room of 400 start at
    // 50; a child larger than the room starts at a negative place.
    if (window->parent) {
        const CSize room = window->parent->client.Size();
        return MoveWindow((room.cx - size.cx) / 2, (room.cy - size.cy) / 2, size.cx, size.cy);
    }
    const CWnd* around = over ? over : ObjectOf(window->owner);
    // A hidden or minimised window has no useful place, so the work area under the cursor stands
    // in.
    const bool isSeen = around && around->IsWindowVisible() && !around->IsIconic();
    const CRect area = isSeen ? around->GetWindowRect() : GetWorkArea(GetCursorPos());
    const CPoint middle = area.CenterPoint();
    const CPoint place = PlaceOnScreen({CPoint(middle.x - size.cx / 2, middle.y - size.cy / 2), size});
    SetWindowPos(nullptr, place.x, place.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CWnd::ClientToScreen(POINT& point) const {
    point = ClientCorner(this) + point;
}

void CWnd::ClientToScreen(RECT& rect) const {
    MapWindowPoints(this, nullptr, rect);
}

void CWnd::ScreenToClient(POINT& point) const {
    point = CPoint(point) - ClientCorner(this);
}

void CWnd::ScreenToClient(RECT& rect) const {
    MapWindowPoints(nullptr, this, rect);
}

BOOL CWnd::SetWindowRgn(const CRgn* region, BOOL redraw) {
    Window* window = WindowTree::Find(this);
    if (!window) return FALSE;
    // No region takes the shape away and makes the window a full rectangle again.
    window->shape = region ? std::optional(RegionOf(region)) : std::nullopt;
    ++layoutStamp;
    if (window->surface) window->surface->Shape(window->shape);
    // Parts of the parent that the old shape covered may show now.
    if (redraw && window->parent) InvalidateBehind(*window->parent, window->frame);
    if (redraw) InvalidateWhole(*window);
    return TRUE;
}

void MapWindowPoints(const CWnd* from, const CWnd* to, RECT& rect) {
    // The way between two client areas is the difference of their corners: from 110, 100 to 100,
    // 80 it is 10, 20. Null on either side means the screen, and the size stays the same.
    const CPoint way = ClientCorner(from) - ClientCorner(to);
    rect = {rect.left + way.x, rect.top + way.y, rect.right + way.x, rect.bottom + way.y};
}
