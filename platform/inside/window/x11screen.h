#pragma once

#include <QPoint>

#include <cstdint>
#include <optional>

struct xcb_connection_t;

// The X11 screen behind Qt; none where the desktop isn't X11 (private to the layer).
xcb_connection_t* ScreenConnection();
unsigned RootWindow(xcb_connection_t* connection);

// The corner of its content.
std::optional<QPoint> PlaceOfWindow(std::uintptr_t window);

// Ends a move or sizing that the window manager goes on with though the button was released before it had begun.
void CancelSystemMove(std::uintptr_t window);

// Whether somebody blends windows with what is behind them.
bool IsScreenBlending();
