#pragma once

struct xcb_connection_t;

// The X11 screen behind Qt; none where the desktop isn't X11 (private to the layer).
xcb_connection_t* ScreenConnection();
unsigned RootWindow(xcb_connection_t* connection);

// Whether somebody blends windows with what is behind them.
bool IsScreenBlending();
