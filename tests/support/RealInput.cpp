#include "tests/support/RealInput.h"

#include "platform/window/queue.h"
#include "platform/window/seam.h"

#include <X11/extensions/XTest.h>
#include <X11/Xlib.h>

#include <stdexcept>

namespace {

constexpr DWORD patience = 5000;  // ms

Display* From(void* display) {
    return static_cast<Display*>(display);
}

}  // namespace

RealInput::RealInput() : m_display(XOpenDisplay(nullptr)) {
    if (!m_display) throw std::runtime_error("no display");
}

RealInput::~RealInput() {
    XCloseDisplay(From(m_display));
}

void RealInput::MoveTo(CPoint screen) {
    XTestFakeMotionEvent(From(m_display), -1, screen.x, screen.y, CurrentTime);
    XFlush(From(m_display));
}

void RealInput::Press(int button) {
    XTestFakeButtonEvent(From(m_display), static_cast<unsigned>(button), True, CurrentTime);
    XFlush(From(m_display));
}

void RealInput::Release(int button) {
    XTestFakeButtonEvent(From(m_display), static_cast<unsigned>(button), False, CurrentTime);
    XFlush(From(m_display));
}

void RealInput::Click(CPoint screen, int button) {
    Until([&] { return ShowsWindowAt(screen); });
    MoveTo(screen);
    Press(button);
    Release(button);
}

bool RealInput::ShowsWindowAt(CPoint screen) {
    const Window root = DefaultRootWindow(From(m_display));
    Window found = None;
    int x = 0, y = 0;
    XTranslateCoordinates(From(m_display), root, root, screen.x, screen.y, &x, &y, &found);
    return found != None;
}

void RealInput::Key(const char* name, bool isDown) {
    const KeyCode code = XKeysymToKeycode(From(m_display), XStringToKeysym(name));
    XTestFakeKeyEvent(From(m_display), code, isDown, CurrentTime);
    XFlush(From(m_display));
}

void RealInput::Type(const char* name) {
    Key(name, true);
    Key(name, false);
}

bool Until(const std::function<bool()>& condition) {
    const TimerId alarm = SetTimer(nullptr, 0, 50);  // wakes the loop
    const DWORD start = GetTickCount();
    MSG message;
    while (!condition() && GetTickCount() - start < patience)
        if (GetMessage(&message)) RouteMessage(message);
    KillTimer(nullptr, alarm);
    return condition();
}
