#pragma once

#include "platform/window/CWnd.h"

#include <functional>

// A window that hands the messages of the system's own numbers, and its timers, to a test.
class Listener : public CWnd {
public:
    Listener() { Create("Listener", "", WS_POPUP, CRect(0, 0, 10, 10), nullptr, 0); }

    std::function<LRESULT(UINT message, WPARAM wParam, LPARAM lParam)> hear;
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        const bool isOurs = message >= 0x8000 || message == WM_TIMER;
        return isOurs && hear ? hear(message, wParam, lParam) : CWnd::WindowProc(message, wParam, lParam);
    }
};
