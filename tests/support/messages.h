#pragma once

#include "platform/inside/window/seam.h"
#include "platform/window/queue.h"

#include <functional>

// Delivers what waits, as the program's own loop does it.
inline void DeliverAll() {
    MSG message;
    while (PeekMessage(&message, nullptr, 0, 0, PM_REMOVE)) RouteMessage(message);
}

// Delivers messages until the condition holds; false when it doesn't within some seconds.
inline bool Until(const std::function<bool()>& condition) {
    constexpr DWORD patience = 15000;
    const TimerId alarm = SetTimer(nullptr, 0, 20);  // the condition may come true without a message
    const DWORD start = GetTickCount();
    MSG message;
    while (!condition() && GetTickCount() - start < patience)
        if (GetMessage(&message)) RouteMessage(message);
    KillTimer(nullptr, alarm);
    return condition();
}
