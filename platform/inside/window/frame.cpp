/*
 * Lays out, paints and operates what surrounds a window's client area: the border and the two
 * scroll bars. Painting, hit testing and scrolling all take their rectangles from BarArea, and
 * ClientWithin subtracts the same widths, so the parts meet without overlap. Places on the screen
 * are turned into the window's own coordinates by subtracting FrameCorner. A press on a bar is
 * followed to its end by FollowScrolling in a message loop of its own, which shares the held part
 * with PaintBars through pressed.
 */
#include "platform/inside/window/frame.h"

#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/pointer.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/Surface.h"
#include "platform/inside/window/WindowTree.h"

#include <QPainter>

namespace {

constexpr UINT repeatDelay = 300, repeatTime = 50;  // ms, of a held arrow
constexpr QColor borderColour(0x82, 0x87, 0x90), edgeColour(0xA0, 0xA0, 0xA0);

// The part that is drawn as held down; -1 stands for none.
struct Pressed {
    HWND window = nullptr;
    bool isVertical = false;
    int part = -1;
} pressed;

bool IsDecorated(const Window& window) {
    // WS_CAPTION consists of two bits, WS_BORDER and WS_DLGFRAME, so both must be set; a mere
    // border is no caption.
    return !window.parent && (window.style & WS_CAPTION) == WS_CAPTION;
}

// The widths add up: WS_BORDER with WS_EX_CLIENTEDGE makes 1 + 2 = 3.
int BorderOf(const Window& window) {
    if (IsDecorated(window)) return 0;
    int width = window.style & (WS_BORDER | WS_DLGFRAME) ? 1 : 0;
    if (window.exStyle & WS_EX_CLIENTEDGE) width += 2;
    if (window.exStyle & WS_EX_STATICEDGE) width += 1;
    return width;
}

ScrollBar& BarOf(Window& window, bool isVertical) {
    return isVertical ? window.vertical : window.horizontal;
}

CRect InnerFrame(const Window& window, const CRect& frame) {
    CRect inner = frame;
    inner.DeflateRect(BorderOf(window), BorderOf(window));
    return inner;
}

// Empty without the style. Where both bars stand, each ends before the corner they would share. In
// a frame of 100 by 80 with a border of 1 and bars 17 thick, the vertical one covers 82 to 99
// across and 1 to 62 down.
CRect BarArea(const Window& window, const CRect& frame, bool isVertical) {
    if (!(window.style & (isVertical ? WS_VSCROLL : WS_HSCROLL))) return {};
    CRect area = InnerFrame(window, frame);
    if (isVertical) {
        // In a frame narrower than the bar, the bar shrinks instead of reaching over the border.
        area.left = std::max(area.left, area.right - GetSystemMetrics(SM_CXVSCROLL));
        if (window.style & WS_HSCROLL) area.bottom -= GetSystemMetrics(SM_CYHSCROLL);
    } else {
        area.top = std::max(area.top, area.bottom - GetSystemMetrics(SM_CYHSCROLL));
        if (window.style & WS_VSCROLL) area.right -= GetSystemMetrics(SM_CXVSCROLL);
    }
    return area;
}

// The frame as the window itself counts: from its own corner.
CRect OwnFrame(const Window& window) {
    return {CPoint(), window.frame.Size()};
}

// In screen coordinates. A child's frame counts from its parent's client area and has to be
// mapped; that of a top level is used as it is.
CPoint FrameCorner(const Window& window) {
    CRect corner(window.frame.TopLeft(), CSize());
    if (window.parent) MapWindowPoints(window.parent->object, nullptr, corner);
    return corner.TopLeft();
}

void PaintBars(Window& window) {
    const DrawingPlace place = PlaceToDraw(window.handle, WindowArea::Whole);
    if (place.clip.isEmpty()) return;
    QPainter painter(place.picture.get());
    painter.setClipRegion(place.clip);
    painter.translate(place.origin);
    for (const bool isVertical : {true, false}) {
        const CRect area = BarArea(window, OwnFrame(window), isVertical);
        if (area.IsRectEmpty()) continue;
        const bool isPressed = pressed.window == window.handle && pressed.isVertical == isVertical;
        painter.fillRect(QtRect(area), Qt::white);
        BarOf(window, isVertical).Paint(painter, area, isVertical, window.IsEnabled(), isPressed ? pressed.part : -1);
        ShowDrawn(window.handle, QtRect(area).translated(place.origin));
    }
}

void Send(HWND window, bool isVertical, int code, int position = 0) {
    // MAKELONG keeps 16 bits of the position, so 70000 would arrive as 4464.
    CallWindow(window, isVertical ? WM_VSCROLL : WM_HSCROLL, static_cast<WPARAM>(MAKELONG(code, position)), 0);
}

}  // namespace

CRect ClientWithin(const Window& window, const CRect& frame) {
    CRect client = InnerFrame(window, frame);
    if (window.style & WS_VSCROLL) client.right -= GetSystemMetrics(SM_CXVSCROLL);
    if (window.style & WS_HSCROLL) client.bottom -= GetSystemMetrics(SM_CYHSCROLL);
    return client;
}

int HitFrame(const Window& window, CPoint screen) {
    const CPoint corner = FrameCorner(window);
    const CPoint place = screen - corner;
    CRect client = window.client;
    // The client rectangle counts from the same origin as the frame, so taking off the frame's
    // corner makes it relative to the window: with a frame at 10 and a client at 12, it starts at
    // 2.
    client.OffsetRect(-window.frame.left, -window.frame.top);
    if (client.PtInRect(place)) return HTCLIENT;
    const CRect frame = OwnFrame(window);
    if (BarArea(window, frame, true).PtInRect(place)) return HTVSCROLL;
    if (BarArea(window, frame, false).PtInRect(place)) return HTHSCROLL;
    // What is left inside the frame is border, including the corner between two bars.
    return frame.PtInRect(place) ? HTBORDER : HTNOWHERE;
}

void PaintFrameOf(Window& window) {
    const int border = BorderOf(window);
    const DrawingPlace place = PlaceToDraw(window.handle, WindowArea::Whole);
    if (place.clip.isEmpty()) return;
    if (border > 0) {
        const QRect frame(place.origin, QSize(window.frame.Width(), window.frame.Height()));
        QPainter painter(place.picture.get());
        painter.setClipRegion(place.clip);
        for (int i = 0; i < border; ++i) {
            // From outside to inside; a border of 3 is drawn in borderColour, edgeColour and
            // white. The outermost test comes first, so a border of 1 isn't white.
            painter.setPen(i == 0 ? borderColour : i == border - 1 ? QColor(Qt::white) : edgeColour);
            // With a thin pen, drawRect covers one pixel more than the rectangle's size, hence the
            // extra -1 to the right and below.
            painter.drawRect(frame.adjusted(i, i, -i - 1, -i - 1));
        }
        ShowDrawn(window.handle, frame);
    }
    if (window.style & (WS_VSCROLL | WS_HSCROLL)) PaintBars(window);
}

void SetBar(Window& window, int bar, const SCROLLINFO& info, bool redraw) {
    const HWND handle = window.handle;
    const bool isVertical = bar == SB_VERT;
    ScrollBar& changed = BarOf(window, isVertical);
    // The old thumb is taken before Set, to compare with the new one: a change that moves it by no
    // pixel needs no painting.
    const CRect area = BarArea(window, OwnFrame(window), isVertical), thumb = changed.Thumb(area, isVertical);
    const bool wasNeeded = changed.IsNeeded();
    changed.Set(info);
    const bool looksNew = wasNeeded != changed.IsNeeded() || thumb != changed.Thumb(area, isVertical);
    // Only a new range or page can make the bar appear or vanish; a new position alone leaves the
    // style as it is.
    if (info.fMask & (SIF_RANGE | SIF_PAGE)) ShowBar(window, bar, changed.IsNeeded() || changed.StaysWhenIdle());
    // ShowBar may have run handlers that destroyed the window.
    if (looksNew && redraw && WindowTree::Find(handle)) PaintBars(window);
}

void ShowBar(Window& window, int bar, bool shows) {
    const DWORD style = bar == SB_VERT ? WS_VSCROLL : WS_HSCROLL;
    if (shows == static_cast<bool>(window.style & style)) return;
    // Flipping the bit is right only because the line above has left when it already matched.
    window.style ^= style;
    // Moves and resizes nothing; SWP_FRAMECHANGED has the client area worked out anew for the bar
    // that came or went.
    PlaceWindow({.hwnd = window.handle, .flags = SWP_NOMOVE | SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE | SWP_FRAMECHANGED});
}

void FollowScrolling(HWND handle, bool isVertical, CPoint screen) {
    Window* window = WindowTree::Find(handle);
    if (!window) return;
    const CRect area = BarArea(*window, OwnFrame(*window), isVertical);
    const int part = BarOf(*window, isVertical).PartAt(area, isVertical, screen - FrameCorner(*window));
    // Beside the parts, or on a bar with nothing to scroll, a press does nothing.
    if (part < 0 || !BarOf(*window, isVertical).IsNeeded()) return;

    const bool isThumb = part == SB_THUMBTRACK;
    CPoint pointer = screen;
    pressed = {handle, isVertical, part};
    CaptureMouse(window);
    if (isThumb) BarOf(*window, isVertical).StartTracking(area, isVertical, screen - FrameCorner(*window));
    PaintBars(*window);
    // An arrow or page acts at once, before the timer's first tick.
    if (!isThumb) Send(handle, isVertical, part);

    // A held arrow goes on; a held page stops where the thumb has reached the pointer.
    UINT heldFor = 0;
    const auto repeat = [&](HWND, TimerId) {
        Window* held = WindowTree::Find(handle);
        heldFor += repeatTime;
        // Ticks come each 50 ms but count only from 300 ms on: the first five pass, the sixth
        // sends, and so does each one after it.
        if (!held || heldFor < repeatDelay) return;
        // Off the pressed part the repeating pauses, and it resumes when the pointer returns.
        if (BarOf(*held, isVertical).PartAt(area, isVertical, pointer - FrameCorner(*held)) == part) Send(handle, isVertical, part);
    };
    const TimerId timer = isThumb ? 0 : SetTimer(nullptr, 0, repeatTime, repeat);

    MSG message;
    bool isHeld = true;
    // Ends as soon as another window takes the capture or this one is gone. The first test is
    // needed because without a capture and without the window, both sides would be null and equal.
    while (isHeld && CapturedWindow() && CapturedWindow() == WindowTree::Find(handle)) {
        if (!GetMessage(&message)) {
            // The quit message was taken out by this inner loop, so it is posted again for the
            // loop outside.
            PostQuitMessage(static_cast<int>(message.wParam));
            break;
        }
        const bool isMove = message.message == WM_MOUSEMOVE;
        isHeld = message.message != WM_LBUTTONUP;
        // Only moves and the release of this window are handled here; the rest, timers and
        // painting among them, must go on while the button is held.
        if (message.hwnd != handle || (!isMove && isHeld)) {
            RouteMessage(message);
            continue;
        }
        // The repeating reads this through its reference.
        pointer = message.pt;
        window = WindowTree::Find(handle);
        ScrollBar& bar = BarOf(*window, isVertical);
        if (!isMove || !isThumb || !bar.Track(area, isVertical, pointer - FrameCorner(*window))) continue;
        PaintBars(*window);
        SCROLLINFO info{.fMask = SIF_TRACKPOS};
        bar.Get(info);
        Send(handle, isVertical, SB_THUMBTRACK, info.nTrackPos);
    }

    if (timer) KillTimer(nullptr, timer);
    // Cleared before the last painting, or the part would stay drawn as pressed.
    pressed = {};
    window = WindowTree::Find(handle);
    if (!window) return;
    // A handler may have given the capture to another window, which keeps it.
    if (CapturedWindow() == window) CaptureMouse(nullptr);
    SCROLLINFO info{.fMask = SIF_TRACKPOS};
    BarOf(*window, isVertical).Get(info);
    if (isThumb) Send(handle, isVertical, SB_THUMBPOSITION, info.nTrackPos);
    // The tracking stops only after SB_THUMBPOSITION has been answered, and that handler may have
    // destroyed the window.
    window = WindowTree::Find(handle);
    if (!window) return;
    BarOf(*window, isVertical).StopTracking();
    PaintBars(*window);
    Send(handle, isVertical, SB_ENDSCROLL);
}
