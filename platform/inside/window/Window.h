#pragma once

#include "platform/inside/window/ScrollBar.h"
#include "platform/inside/window/WindowClass.h"
#include "platform/paint/gdi.h"
#include "platform/window/CWnd.h"

#include <QIcon>
#include <QImage>
#include <QRegion>

#include <memory>
#include <optional>
#include <string>
#include <vector>

class SurfaceWidget;
struct Grave;

// What can be seen of a window, in its picture's pixels; kept until the layout changes.
struct VisiblePart {
    unsigned stamp = 0;
    QPoint frameOrigin, clientOrigin;
    QRegion room;  // where its children may draw
    QRegion whole, client;
};

// A window of the tree (private to the layer). Any message may destroy it: after one, find it again by its handle.
struct Window {
    HWND handle = nullptr;
    std::string className;
    std::string text;
    DWORD style = 0;
    DWORD exStyle = 0;
    int id = 0;

    Window* parent = nullptr;       // none: a top-level window
    Window* owner = nullptr;        // of a top-level window
    std::vector<Window*> children;  // top first

    // In the parent's client coordinates, of a top-level window in the screen's.
    CRect frame, client;
    CRect restored;  // the frame before it was minimised or maximised
    CSize smallest;  // that the user can make a top-level window
    std::optional<QRegion> shape;
    ScrollBar horizontal, vertical;

    CWnd* object = nullptr;
    std::unique_ptr<CWnd> plain;  // answers where nobody else does
    std::unique_ptr<WindowBehavior> behavior;
    CFont font;
    QIcon icon;

    QRegion invalid;  // client coordinates
    bool erase = false;
    bool frameInvalid = false;
    bool hasBegunPaint = false;
    VisiblePart visible;

    HWND lastFocus = nullptr;  // of a top-level window that isn't active
    bool floats = false;       // a top-level window that is never activated
    bool tracksLeave = false, tracksFrameLeave = false;
    std::shared_ptr<QImage> picture;         // of a top-level window
    std::unique_ptr<SurfaceWidget> surface;  // from its first showing on

    int answering = 0;  // messages that it is just handling
    bool isEnding = false;
    std::shared_ptr<Grave> grave;  // it has gone, but is still handling messages

    bool IsVisible() const { return style & WS_VISIBLE; }
    bool IsShown() const { return IsVisible() && (!parent || parent->IsShown()); }
    bool IsTranslucent() const { return !parent && (exStyle & WS_EX_LAYERED); }
    bool IsEnabled() const { return !(style & WS_DISABLED); }
    const Window& Top() const { return parent ? parent->Top() : *this; }
    Window& Top() { return parent ? parent->Top() : *this; }
};

inline CWnd* ObjectOf(const Window* window) {
    return window ? window->object : nullptr;
}
