/*
 * Asks the X server, over the connection that Qt already holds, about window places, blending and
 * idle time, and asks the window manager to end a move. Queries wait for their reply, which goes
 * through Held so that it is freed on every path. Where there is no X11 connection, the functions
 * that need one give a harmless answer instead: no place, blending, zero idle seconds.
 */
#include "platform/inside/window/x11screen.h"

#include "platform/window/CWnd.h"

#include <QGuiApplication>

#include <xcb/screensaver.h>
#include <xcb/xcb.h>

#include <cstdlib>
#include <memory>
#include <string_view>

namespace {

// An xcb reply is allocated with malloc and belongs to the caller. A null reply, as after an
// error, may be held too: it tests false and nothing is freed.
template <class Reply>
std::unique_ptr<Reply, decltype(&std::free)> Held(Reply* reply) {
    return {reply, &std::free};
}

// The 0 makes the server create an atom that doesn't exist yet. The length goes along, so the name
// needs no terminating zero.
xcb_atom_t AtomOf(xcb_connection_t* connection, std::string_view name) {
    const auto asked = xcb_intern_atom(connection, 0, static_cast<std::uint16_t>(name.size()), name.data());
    const auto atom = Held(xcb_intern_atom_reply(connection, asked, nullptr));
    return atom ? atom->atom : xcb_atom_t{XCB_ATOM_NONE};
}

}  // namespace

xcb_connection_t* ScreenConnection() {
    const auto* x11 = qGuiApp ? qGuiApp->nativeInterface<QNativeInterface::QX11Application>() : nullptr;
    return x11 ? x11->connection() : nullptr;
}

unsigned RootWindow(xcb_connection_t* connection) {
    return xcb_setup_roots_iterator(xcb_get_setup(connection)).data->root;
}

std::optional<QPoint> PlaceOfWindow(std::uintptr_t window) {
    xcb_connection_t* connection = ScreenConnection();
    if (!connection) return {};
    // Translates the window's own origin (0, 0) into coordinates of the root window.
    const auto asked = xcb_translate_coordinates(connection, static_cast<xcb_window_t>(window), RootWindow(connection), 0, 0);
    const auto place = Held(xcb_translate_coordinates_reply(connection, asked, nullptr));
    return place ? std::optional(QPoint(place->dst_x, place->dst_y)) : std::nullopt;
}

void CancelSystemMove(std::uintptr_t window) {
    constexpr unsigned cancel = 11, leftButton = 1, byProgram = 1;
    xcb_connection_t* connection = ScreenConnection();
    if (!connection) return;
    xcb_client_message_event_t event{};
    event.response_type = XCB_CLIENT_MESSAGE;
    event.format = 32;
    event.window = static_cast<xcb_window_t>(window);
    event.type = AtomOf(connection, "_NET_WM_MOVERESIZE");
    event.data.data32[2] = cancel;
    event.data.data32[3] = leftButton;
    event.data.data32[4] = byProgram;
    // The window manager listens at the root window with these two masks; event.window says which
    // window is meant.
    xcb_send_event(connection, 0, RootWindow(connection), XCB_EVENT_MASK_SUBSTRUCTURE_REDIRECT | XCB_EVENT_MASK_SUBSTRUCTURE_NOTIFY,
                   reinterpret_cast<const char*>(&event));
    // No reply is awaited here, so without the flush the message could stay in the output buffer.
    xcb_flush(connection);
}

bool IsScreenBlending() {
    xcb_connection_t* connection = ScreenConnection();
    if (!connection) return true;
    // The atom is looked up once and kept, while its owner is asked for at each call, since a
    // compositor can start or stop at any time.
    static const xcb_atom_t blender = AtomOf(connection, "_NET_WM_CM_S0");
    const auto owner = Held(xcb_get_selection_owner_reply(connection, xcb_get_selection_owner(connection, blender), nullptr));
    return owner && owner->owner != XCB_WINDOW_NONE;
}

int GetIdleSeconds() {
    xcb_connection_t* connection = ScreenConnection();
    if (!connection || !xcb_get_extension_data(connection, &xcb_screensaver_id)->present) return 0;
    const auto asked = xcb_screensaver_query_info(connection, RootWindow(connection));
    const auto info = Held(xcb_screensaver_query_info_reply(connection, asked, nullptr));
    // Whole seconds, rounded down: 1999 ms give 1.
    return info ? static_cast<int>(info->ms_since_user_input / 1000) : 0;
}
