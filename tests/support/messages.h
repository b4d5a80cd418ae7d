#pragma once

#include "platform/inside/window/seam.h"
#include "platform/window/queue.h"

#include <functional>

// Delivers what waits, as the program's own loop does it.
inline void DeliverAll() {
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
}

// Delivers messages until the condition holds; false when it doesn't within some seconds. What a busy machine takes from the
// program doesn't count: patience is measured in alarms that have reached it.
inline bool Until(const std::function<bool()>& condition) {
    constexpr int often = 20, patience = 15000 / often;
    int alarms = 0;
    const TimerId alarm = SetTimer(nullptr, 0, often, [&](HWND, TimerId) { ++alarms; });  // it may come true without a message
    MSG message;
    while (!condition() && alarms < patience)
        if (GetMessage(&message)) RouteMessage(message);
    KillTimer(nullptr, alarm);
    return condition();
}
