/*
 * Carries out what a window does by itself when its object's rows leave a message to it. Handle
 * finds the Window record of the object and hands it to a small function for each kind of message;
 * text, font and icon are kept in that record. Several answers send a further message through
 * CallWindow, to the window itself or to its parent, so that the rows there get their say before
 * the behaviour here.
 */
#include "platform/inside/window/activation.h"
#include "platform/inside/window/frame.h"
#include "platform/inside/window/notify.h"
#include "platform/inside/window/painting.h"
#include "platform/inside/window/placement.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/systemmove.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/paint/CDC.h"

#include "platform/inside/text/qtext.h"

#include <cstring>

namespace {

// The room counts the closing zero: "Hello" with room 4 gives "Hel", a zero and the result 3. Room
// 0 has to leave first, since room - 1 would wrap round to a huge number.
LRESULT CopyText(const std::string& text, WPARAM room, LPARAM buffer) {
    if (room == 0 || !buffer) return 0;
    const std::size_t length = std::min<std::size_t>(text.size(), room - 1);
    char* copy = reinterpret_cast<char*>(buffer);
    std::memcpy(copy, text.data(), length);
    copy[length] = 0;
    return static_cast<LRESULT>(length);
}

void SetText(Window& window, const char* text) {
    window.text = text ? text : "";
    WindowTree::Publish(window);
    if (window.surface) window.surface->setWindowTitle(QtFromCp949(window.text));
}

void SetFont(Window& window, const CFont* font, bool redraw) {
    window.font = font ? *font : CFont();
    if (redraw) InvalidateWhole(window);
}

void SetIcon(Window& window, const CBitmap* icon) {
    const QImage* picture = PictureOf(icon);
    window.icon = picture ? QIcon(QPixmap::fromImage(*picture)) : QIcon();
    if (window.surface) window.surface->setWindowIcon(window.icon);
}

void Paint(CWnd& window) {
    CPaintDC dc(&window);
}

BOOL Erase(Window& window, CDC& dc) {
    // Made at the first erasing and shared by all windows from then on, so the colour is asked for
    // only once.
    static const CBrush background(GetSysColor(COLOR_WINDOW));
    dc.FillRect(CRect(CPoint(), window.client.Size()), &background);
    return TRUE;
}

Cursor CursorFor(int hitCode) {
    switch (hitCode) {
        case HTLEFT:
        case HTRIGHT: return Cursor::SizeWE;
        case HTTOP:
        case HTBOTTOM: return Cursor::SizeNS;
        case HTTOPLEFT:
        case HTBOTTOMRIGHT: return Cursor::SizeNWSE;
        case HTTOPRIGHT:
        case HTBOTTOMLEFT: return Cursor::SizeNESW;
        default: return Cursor::Arrow;
    }
}

// The parents are asked first.
BOOL ChooseCursor(Window& window, WPARAM over, LPARAM how) {
    const HWND parent = window.parent ? window.parent->handle : nullptr;
    // The parent's own behaviour asks its parent in turn, so the question climbs to the top before
    // anyone sets a cursor. TRUE from any of them ends it.
    if (parent && CallWindow(parent, WM_SETCURSOR, over, how)) return TRUE;
    // The parents come through here too, with the child's handle in over; the comparison keeps
    // them from setting a cursor for a window that isn't theirs. The low half of how is the hit
    // code.
    if (reinterpret_cast<HWND>(over) == window.handle) SetCursor(CursorFor(GET_X_LPARAM(how)));
    return FALSE;
}

// A parent without a row of its own ends up here again, so the message climbs until a row answers
// or a window without a parent returns otherwise.
LRESULT AskParent(const Window& window, UINT message, WPARAM wParam, LPARAM lParam, LRESULT otherwise) {
    return window.parent ? CallWindow(window.parent->handle, message, wParam, lParam) : otherwise;
}

void PressFrame(Window& window, int code, CPoint screen) {
    if (code == HTVSCROLL || code == HTHSCROLL) return FollowScrolling(window.handle, code == HTVSCROLL, screen);
    // The range check relies on the eight codes of edges and corners lying side by side, from
    // HTLEFT to HTBOTTOMRIGHT.
    const bool moves = code == HTCAPTION, sizes = code >= HTLEFT && code <= HTBOTTOMRIGHT;
    if (moves || sizes) StartSystemMove(window.Top(), code);
}

// Only the caption of a parentless window with a maximize box treats the second click specially.
// Elsewhere it counts as another press, so quick clicks on a scroll bar all take effect.
void DoubleClickFrame(Window& window, int code, CPoint screen) {
    if (code == HTCAPTION && (window.style & WS_MAXIMIZEBOX) && !window.parent)
        ShowWindowAs(window, window.style & WS_MAXIMIZE ? SW_RESTORE : SW_MAXIMIZE);
    else
        PressFrame(window, code, screen);
}

void DoSystemCommand(Window& window, WPARAM command) {
    // The low four bits of a system command aren't part of its number: 0xF032 is still
    // SC_MAXIMIZE, 0xF030.
    switch (command & 0xFFF0) {
        case SC_CLOSE: CallWindow(window.handle, WM_CLOSE, 0, 0); return;
        case SC_MINIMIZE: ShowWindowAs(window, SW_MINIMIZE); return;
        case SC_MAXIMIZE: ShowWindowAs(window, SW_MAXIMIZE); return;
        case SC_RESTORE: ShowWindowAs(window, SW_RESTORE); return;
        case SC_MOVE: StartSystemMove(window.Top(), HTCAPTION); return;
    }
}

void TellPlaceChange(Window& window, const WINDOWPOS& place) {
    // Taken beforehand, because a handler of the move may destroy the window. The size is told
    // only if the handle is still found, and window mustn't be touched before that check.
    const HWND handle = window.handle;
    if (!(place.flags & SWP_NOCLIENTMOVE)) TellPlace(window, false, true);
    if (!(place.flags & SWP_NOCLIENTSIZE) && WindowTree::Find(handle)) TellPlace(window, true, false);
}

void TakeFocusBack(Window& window, WPARAM how) {
    if (how != WA_INACTIVE && !(window.style & WS_MINIMIZE)) FocusAgain(window);
}

// The click comes in client coordinates while WM_CONTEXTMENU carries the screen's, so the point
// travels through the mapping as a rectangle without size.
void AskForMenu(Window& window, CPoint client) {
    CRect place(client, CSize());
    MapWindowPoints(window.object, nullptr, place);
    CallWindow(window.handle, WM_CONTEXTMENU, reinterpret_cast<WPARAM>(window.handle), MAKELPARAM(place.left, place.top));
}

void PressSystemKey(Window& window, WPARAM key) {
    // Posted rather than called, so the closing starts only after this key has been dealt with.
    if (key == VK_F4) PostMessage(window.Top().handle, WM_SYSCOMMAND, SC_CLOSE);
    if (key == VK_F10 && IsKeyDown(VK_SHIFT))
        CallWindow(window.handle, WM_CONTEXTMENU, reinterpret_cast<WPARAM>(window.handle), -1);
}

}  // namespace

LRESULT WindowBehavior::Handle(CWnd& object, UINT message, WPARAM wParam, LPARAM lParam) {
    // Tells the sender that no row took the reflected notification. It comes before the search for
    // the window, so it holds for an object without one too.
    if (message & WM_REFLECT) return NOT_REFLECTED;
    Window* found = WindowTree::Find(&object);
    if (!found) return 0;
    Window& window = *found;
    switch (message) {
        case WM_SETTEXT: SetText(window, reinterpret_cast<const char*>(lParam)); return TRUE;
        case WM_GETTEXT: return CopyText(window.text, wParam, lParam);
        case WM_GETTEXTLENGTH: return static_cast<LRESULT>(window.text.size());
        case WM_SETFONT: SetFont(window, reinterpret_cast<const CFont*>(wParam), lParam); return 0;
        // Points into the window's record: a later WM_SETFONT changes the font behind the pointer,
        // and it ends with the window.
        case WM_GETFONT: return window.font.GetSafeHandle() ? reinterpret_cast<LRESULT>(&window.font) : 0;
        case WM_SETICON: SetIcon(window, reinterpret_cast<const CBitmap*>(lParam)); return 0;

        case WM_NCCALCSIZE: {
            // Changed in place: the window's rectangle comes in, its client area goes back.
            auto& area = *reinterpret_cast<RECT*>(lParam);
            area = ClientWithin(window, area);
            return 0;
        }
        case WM_NCHITTEST: return HitFrame(window, CPoint(lParam));
        case WM_NCPAINT: PaintFrameOf(window); return 0;
        case WM_NCACTIVATE: return TRUE;
        case WM_NCLBUTTONDOWN: PressFrame(window, static_cast<int>(wParam), CPoint(lParam)); return 0;
        case WM_NCLBUTTONDBLCLK: DoubleClickFrame(window, static_cast<int>(wParam), CPoint(lParam)); return 0;
        case WM_PAINT: Paint(object); return 0;
        case WM_ERASEBKGND: return Erase(window, *reinterpret_cast<CDC*>(wParam));
        case WM_SETCURSOR: return ChooseCursor(window, wParam, lParam);

        case WM_WINDOWPOSCHANGED: TellPlaceChange(window, *reinterpret_cast<const WINDOWPOS*>(lParam)); return 0;
        case WM_ACTIVATE: TakeFocusBack(window, wParam); return 0;
        case WM_MOUSEACTIVATE: return AskParent(window, message, wParam, lParam, MA_ACTIVATE);
        case WM_MOUSEWHEEL: return AskParent(window, message, wParam, lParam, 0);
        case WM_RBUTTONUP: AskForMenu(window, CPoint(lParam)); return 0;
        case WM_CONTEXTMENU: return AskParent(window, message, wParam, lParam, 0);

        case WM_SYSKEYDOWN: PressSystemKey(window, wParam); return 0;
        case WM_KEYUP:
            if (wParam == VK_APPS) CallWindow(window.handle, WM_CONTEXTMENU, reinterpret_cast<WPARAM>(window.handle), -1);
            return 0;
        case WM_SYSCOMMAND: DoSystemCommand(window, wParam); return 0;
        // A row for WM_CLOSE that doesn't pass the message on keeps the window open. After this
        // call the record may be gone, so nothing here uses it again.
        case WM_CLOSE: object.DestroyWindow(); return 0;
        default: return 0;
    }
}
