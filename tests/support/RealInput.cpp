/*
 * Feeds pointer and keyboard input to the X server through the XTest extension, so that it reaches
 * windows the way a device's input does. MoveTo, Press and Release act at once; Click first waits
 * for a window at the spot, and Key until this process has the keyboard, both by delivering
 * messages with Until. When such a wait runs out, a test failure is noted and the input isn't
 * sent.
 */
#include "tests/support/RealInput.h"

#include <gtest/gtest.h>

#include <X11/extensions/XTest.h>
#include <X11/Xatom.h>
#include <X11/Xlib.h>

#include <unistd.h>

#include <stdexcept>

namespace {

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

// The -1 stands for the screen the pointer is already on, and CurrentTime, which is 0, for no
// delay. Xlib queues requests, so without the flush the movement could stay in this process.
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
    if (!Until([&] { return ShowsWindowAt(screen); })) {
        ADD_FAILURE() << "no window on the screen at " << screen.x << ", " << screen.y;
        return;
    }
    MoveTo(screen);
    Press(button);
    Release(button);
}

// Translating from the root to itself leaves the coordinates alone; what counts is the child the
// server reports there, which is None over the bare root.
bool RealInput::ShowsWindowAt(CPoint screen) {
    const Window root = DefaultRootWindow(From(m_display));
    Window found = None;
    int x = 0, y = 0;
    XTranslateCoordinates(From(m_display), root, root, screen.x, screen.y, &x, &y, &found);
    return found != None;
}

// The window manager hands over the keyboard some time after it was asked to.
unsigned long RealInput::WindowWithKeyboard() {
    Window focused = None;
    int revert = 0;
    XGetInputFocus(From(m_display), &focused, &revert);
    if (focused == None || focused == PointerRoot) return 0;

    const Atom processId = XInternAtom(From(m_display), "_NET_WM_PID", False);
    Atom type = None;
    int format = 0;
    unsigned long count = 0, rest = 0;
    unsigned char* value = nullptr;
    XGetWindowProperty(From(m_display), focused, processId, 0, 1, False, XA_CARDINAL, &type, &format, &count, &rest, &value);
    // Xlib hands out 32-bit items as unsigned longs, hence the cast. A window without the property
    // gives a count of 0, and value isn't read.
    const bool isOurs = count == 1 && static_cast<pid_t>(*reinterpret_cast<unsigned long*>(value)) == getpid();
    if (value) XFree(value);
    return isOurs ? focused : 0;
}

void RealInput::Key(const char* name, bool isDown) {
    if (!Until([&] { return WindowWithKeyboard() != 0; })) {
        ADD_FAILURE() << "no window of ours has the keyboard for " << name;
        return;
    }
    // A key code names a key without its modifiers: "A" gives the same key as "a", and needs
    // Shift_L held by a Key call of its own.
    const KeyCode code = XKeysymToKeycode(From(m_display), XStringToKeysym(name));
    XTestFakeKeyEvent(From(m_display), code, isDown, CurrentTime);
    XFlush(From(m_display));
}

void RealInput::Type(const char* name) {
    Key(name, true);
    Key(name, false);
}
