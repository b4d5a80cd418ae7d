#pragma once

#include "platform/types.h"

// What other deliverables tell the main window, which GetMainFrame gives them.

constexpr UINT WM_MAIN_RESTART_REQUEST = 0x82A4;  // through the starter; lParam 0: the same user at once, else the login window
constexpr UINT WM_SHOW_PHONEBOOK = 0x82AB;
constexpr UINT WM_SHOW_CALLRECORD = 0x82AC;
constexpr UINT WM_SUBSCREEN_REFRESH = 0xA551;  // wParam 2: the store has other customer groups
constexpr UINT WM_OPEN_FUNCTION = 0xA554;      // wParam: which (its number stands with the window that it opens), lParam: its data
constexpr UINT WM_RECORD_UPLOADED = 0xA563;    // lParam: a CString*, which the main window takes over
constexpr UINT WM_BLF_PANEL =
    0xA564;  // the busy-lamp panel. wParam 0: show or hide it; 1: show it; 2: lParam is the user's presence, 1 to 10
