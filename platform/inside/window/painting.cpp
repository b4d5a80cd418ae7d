/*
 * Keeps track of which parts of windows need painting, finds the next window to paint, and works
 * out where and how far each may draw. The Invalidate functions add to a window's invalid region;
 * TakePaint and PaintNow then pick windows, draw their frames through WM_NCPAINT and ask for
 * WM_PAINT, and BeginPaint takes the region away. Windows draw into the picture of their top-level
 * window, clipped by VisiblePartOf. Handlers may destroy windows, so after a call they are looked
 * up again by handle.
 */
#include "platform/inside/window/painting.h"

#include "platform/inside/window/seam.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

#include <QPainter>

#include <cstring>
#include <ranges>

// A cached VisiblePart holds as long as its stamp equals this one. Whatever changes frames,
// shapes, order or visibility has to change the stamp too, or windows draw with old clips.
unsigned layoutStamp = 1;

namespace {

int invalidWindows = 0;  // so that nobody searches for nothing

bool IsInvalid(const Window& window) {
    return window.frameInvalid || !window.invalid.isEmpty();
}

// Keeps invalidWindows right around a change: a window that becomes invalid adds 1, one that
// becomes valid takes 1 away, and otherwise it adds 0. The window must outlive it, so its scope
// has to close before a handler is called.
class Marking {
public:
    explicit Marking(Window& window) : m_window(window), m_was(IsInvalid(window)) {}
    ~Marking() { invalidWindows += IsInvalid(m_window) - m_was; }

private:
    Window& m_window;
    bool m_was;
};

QRegion ShapeAt(const Window& window, QPoint place) {
    const QRegion whole(QRect(place, QSize(window.frame.Width(), window.frame.Height())));
    return window.shape ? whole & window.shape->translated(place) : whole;
}

// The list runs from front to back: stopping at upTo cuts out just the windows above it, and null
// cuts out the whole list. Transparent windows hide nothing. Origin is where the parent's client
// area lies in the picture.
void CutOut(QRegion& region, const std::vector<Window*>& windows, const Window* upTo, QPoint origin) {
    for (const Window* each : windows) {
        if (each == upTo) return;
        if (!each->IsVisible() || (each->exStyle & WS_EX_TRANSPARENT)) continue;
        const QPoint place = origin + QPoint(each->frame.left, each->frame.top);
        if (region.intersects(QRect(place, QSize(each->frame.Width(), each->frame.Height())))) region -= ShapeAt(*each, place);
    }
}

// A window comes before its children, and a transparent child after its siblings, because it is
// drawn on top of what they show.
Window* NextInvalid(Window& window) {
    if (!window.IsVisible()) return nullptr;
    if (IsInvalid(window)) return &window;
    Window* transparent = nullptr;  // drawn after those behind it
    for (Window* child : window.children) {
        Window* found = NextInvalid(*child);
        if (found && !(child->exStyle & WS_EX_TRANSPARENT)) return found;
        if (found && !transparent) transparent = found;
    }
    return transparent;
}

Window* NextInvalid() {
    if (invalidWindows == 0) return nullptr;
    for (Window* top : WindowTree::TopLevels())
        if (!(top->style & WS_MINIMIZE))
            if (Window* found = NextInvalid(*top)) return found;
    return nullptr;
}

// Whether there is still something for WM_PAINT.
bool PaintFrame(Window& window) {
    const HWND handle = window.handle;
    if (window.frameInvalid) {
        {
            Marking marking(window);
            // Cleared before the call, so that a frame invalidated again by the handler stays
            // marked.
            window.frameInvalid = false;
        }
        CallWindow(handle, WM_NCPAINT, 1, 0);
    }
    return WindowTree::Find(handle) && !window.invalid.isEmpty();
}

// What is painted before its parents would be painted over.
void PaintParents(const Window& window) {
    std::vector<HWND> parents;
    for (const Window* parent = window.parent; parent; parent = parent->parent)
        if (!parent->invalid.isEmpty() && !(parent->style & WS_CLIPCHILDREN)) parents.push_back(parent->handle);
    // Outermost first, as each would paint over those inside it.
    for (const HWND handle : parents | std::views::reverse)
        if (Window* parent = WindowTree::Find(handle); parent && PaintFrame(*parent)) CallWindow(handle, WM_PAINT, 0, 0);
}

// The rows that would be overwritten first go first.
void MoveWithin(QImage& picture, const QRect& area, QPoint by) {
    const auto moveRow = [&](int y) {
        const auto* from = reinterpret_cast<const QRgb*>(picture.constScanLine(y)) + area.x();
        auto* to = reinterpret_cast<QRgb*>(picture.scanLine(y + by.y())) + area.x() + by.x();
        std::memmove(to, from, static_cast<std::size_t>(area.width()) * sizeof(QRgb));
    };
    // Moving up by 3, row 10 lands on row 7, which has itself already gone to row 4. Within a row,
    // memmove copes with the overlap.
    if (by.y() <= 0)
        for (int y = area.top(); y <= area.bottom(); ++y) moveRow(y);
    else
        for (int y = area.bottom(); y >= area.top(); --y) moveRow(y);
}

void MakeTransparent(QImage& picture, const QRegion& area) {
    QPainter painter(&picture);
    // Plain blending with a transparent colour would leave the old pixels as they are.
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    for (const QRect& part : area) painter.fillRect(part, Qt::transparent);
}

}  // namespace

const VisiblePart& VisiblePartOf(Window& window) {
    VisiblePart& part = window.visible;
    if (part.stamp == layoutStamp) return part;
    part = {};
    part.stamp = layoutStamp;

    const QPoint corner(window.frame.left, window.frame.top);
    if (window.parent) {
        const VisiblePart& parent = VisiblePartOf(*window.parent);
        part.frameOrigin = parent.clientOrigin + corner;
        // The parent's room, not its client clip, as that may have had this very child cut out.
        part.room = parent.room;
        if (window.style & WS_CLIPSIBLINGS) CutOut(part.room, window.parent->children, &window, parent.clientOrigin);
        part.room &= ShapeAt(window, part.frameOrigin);
    } else {
        part.room = ShapeAt(window, {});
    }
    if (!window.IsVisible()) part.room = {};
    // Frame and client share the parent's coordinates: with the parent's client at 100, frame.left
    // 10 and client.left 12, the frame starts at 110 and the client at 112.
    part.clientOrigin = part.frameOrigin + QPoint(window.client.left, window.client.top) - corner;

    // Taken before room shrinks to the client area, so that it still includes border and scroll
    // bars.
    part.whole = part.room;
    part.room &= QRect(part.clientOrigin, QSize(window.client.Width(), window.client.Height()));
    part.client = part.room;
    if (window.style & WS_CLIPCHILDREN) {
        CutOut(part.client, window.children, nullptr, part.clientOrigin);
        CutOut(part.whole, window.children, nullptr, part.clientOrigin);
    }
    return part;
}

void InvalidateArea(Window& window, const QRegion& area, bool erase) {
    if (!window.IsShown()) return;
    const QRegion changed = area & QRect(0, 0, window.client.Width(), window.client.Height());
    if (changed.isEmpty()) return;
    if (!IsInvalid(window)) WakeQueue();
    {
        Marking marking(window);
        window.invalid += changed;
        window.erase = window.erase || erase;
    }
    // Such a parent doesn't draw over its children, so what they show stays good. Otherwise they
    // have to be painted again after it.
    if (window.style & WS_CLIPCHILDREN) return;
    for (Window* child : window.children) {
        if (!child->IsVisible() || !changed.intersects(QtRect(child->frame))) continue;
        Marking marking(*child);
        child->frameInvalid = true;
        InvalidateArea(*child, changed.translated(-child->client.left, -child->client.top), erase);
    }
}

void ScrollArea(Window& window, const QRect& area, QPoint by) {
    const DrawingPlace place = PlaceToDraw(window.handle, WindowArea::Client);
    const QRect seen = area.translated(place.origin), kept = seen & seen.translated(by);
    // Pixels can be moved only if all of the area is in view and up to date; otherwise it is
    // painted anew.
    const bool isWhole = QRegion(seen).subtracted(place.clip).isEmpty() && !window.invalid.intersects(area);
    if (!place.picture || kept.isEmpty() || !isWhole) return InvalidateArea(window, area, false);
    // For an area 100 rows high and a move by -10, rows 10 to 99 go to 0 to 89, and rows 90 to 99
    // are left to paint.
    MoveWithin(*place.picture, kept.translated(-by), by);
    ShowDrawn(window.handle, kept);
    InvalidateArea(window, QRegion(area) - kept.translated(-place.origin), false);
}

void InvalidateWhole(Window& window) {
    if (!window.IsShown()) return;
    {
        Marking marking(window);
        window.frameInvalid = true;
        window.invalid = QRect(0, 0, window.client.Width(), window.client.Height());
        window.erase = true;
    }
    for (Window* child : window.children) InvalidateWhole(*child);
    WakeQueue();
}

void InvalidateBehind(Window& parent, const CRect& area) {
    InvalidateArea(parent, QtRect(area), true);
    // InvalidateArea stops at the parent here, so the children it touches are marked separately.
    if (!(parent.style & WS_CLIPCHILDREN)) return;
    for (Window* child : parent.children)
        if (!(area & child->frame).IsRectEmpty()) InvalidateWhole(*child);
}

void ValidateTree(Window& window) {
    {
        Marking marking(window);
        window.invalid = {};
        window.frameInvalid = window.erase = false;
    }
    for (Window* child : window.children) ValidateTree(*child);
}

bool IsPaintingDue() {
    return invalidWindows > 0;
}

void PaintNow(Window& window) {
    const HWND handle = window.handle;
    if (invalidWindows > 0 && NextInvalid(window)) PaintParents(window);
    if (!WindowTree::Find(handle)) return;
    // The limit ends the loop for a window that invalidates itself whenever it is painted.
    for (int turns = 0; invalidWindows > 0 && turns < 10000; ++turns) {
        Window* next = NextInvalid(window);
        if (!next) break;
        const HWND painted = next->handle;
        if (PaintFrame(*next)) CallWindow(painted, WM_PAINT, 0, 0);
        if (!WindowTree::Find(handle)) return;
    }
    if (window.Top().surface) window.Top().surface->FlushIfLate();
}

bool TakePaint(MSG* message, HWND filter, UINT first, UINT last) {
    if (invalidWindows == 0) SurfaceWidget::FlushDrawn();
    if (invalidWindows == 0 || ((first || last) && (first > WM_PAINT || last < WM_PAINT))) return false;
    Window* root = filter ? WindowTree::Find(filter) : nullptr;
    if (filter && !root) return false;
    // With a filter, that window alone is looked at, not its children. Windows with just a frame
    // to draw are finished inside the loop; for WM_PAINT the region stays, so the message comes
    // again until BeginPaint or a validation clears it.
    while (Window* window = root ? (IsInvalid(*root) ? root : nullptr) : NextInvalid()) {
        const HWND handle = window->handle;
        if (PaintFrame(*window)) {
            *message = {.hwnd = handle, .message = WM_PAINT, .wParam = 0, .lParam = 0, .time = GetTickCount(), .pt = {}};
            return true;
        }
        if (filter && !WindowTree::Find(filter)) return false;
    }
    if (!filter) SurfaceWidget::FlushDrawn();  // what is minimised draws itself later
    return false;
}

PaintRequest BeginPaint(HWND handle) {
    Window* window = WindowTree::Find(handle);
    if (!window) return {};
    PaintRequest request{.place = PlaceToDraw(handle, WindowArea::Client), .area = window->invalid.boundingRect()};
    // Clip and area are read before the region is emptied below; the clip is in picture
    // coordinates, the area in the client's.
    request.place.clip &= window->invalid.translated(request.place.origin);
    if (window->IsTranslucent() && request.place.picture) MakeTransparent(*request.place.picture, request.place.clip);
    Marking marking(*window);
    window->hasBegunPaint = true;
    request.erase = std::exchange(window->erase, false);
    window->invalid = {};
    return request;
}

DrawingPlace PlaceToDraw(HWND handle, WindowArea area) {
    Window* window = WindowTree::Find(handle);
    if (!window) return {};
    const VisiblePart& part = VisiblePartOf(*window);
    const bool isClient = area == WindowArea::Client;
    const QRegion& clip = isClient ? part.client : part.whole;
    // Who only measures texts in a window that isn't shown needs no picture.
    return {.picture = clip.isEmpty() ? nullptr : PictureOf(window->Top()),
            .origin = isClient ? part.clientOrigin : part.frameOrigin,
            .clip = clip};
}
