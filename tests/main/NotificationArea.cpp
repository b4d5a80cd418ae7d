/*
 * Claims the tray selection of screen 0 with a window that is never shown; closing the connection
 * gives both up.
 */
#include "tests/main/NotificationArea.h"

#include <X11/Xlib.h>

NotificationArea::NotificationArea() : m_display(XOpenDisplay(nullptr)) {
    const Window owner = XCreateSimpleWindow(m_display, DefaultRootWindow(m_display), 0, 0, 1, 1, 0, 0, 0);
    XSetSelectionOwner(m_display, XInternAtom(m_display, "_NET_SYSTEM_TRAY_S0", False), owner, CurrentTime);
    XSync(m_display, False);
}

NotificationArea::~NotificationArea() {
    XCloseDisplay(m_display);
}
