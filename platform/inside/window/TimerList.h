#pragma once

#include "platform/window/queue.h"

#include <mutex>
#include <optional>
#include <vector>

// The timers of one thread (private to the layer). Any thread may set one.
class TimerList {
public:
    using Moment = std::int64_t;  // milliseconds that never jump
    static Moment Now();

    void Set(HWND window, TimerId id, UINT milliseconds, TimerCallback callback);
    bool Kill(HWND window, TimerId id);
    void KillAllOf(HWND window);

    std::optional<Moment> NextDue() const;
    // WM_TIMER of the timer that has waited longest and passes the filter.
    bool Take(MSG* message, HWND window, UINT first, UINT last, bool remove);
    TimerCallback CallbackOf(HWND window, TimerId id) const;

private:
    struct Timer {
        HWND window;
        TimerId id;
        UINT period;
        Moment due;
        TimerCallback callback;
    };
    std::vector<Timer>::iterator Find(HWND window, TimerId id);

    mutable std::mutex m_lock;
    std::vector<Timer> m_timers;
};
