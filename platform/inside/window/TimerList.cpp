/*
 * Keeps a list of timers under one lock and turns those that are due into WM_TIMER messages. Set
 * stores when a timer falls due, NextDue gives the earliest such moment, and Take hands out one
 * message at a time; CallbackOf looks up the function that belongs to it. Window and id together
 * name a timer.
 */
#include "platform/inside/window/TimerList.h"

#include <algorithm>
#include <ctime>

namespace {
constexpr UINT shortestPeriod = 10;
}

TimerList::Moment TimerList::Now() {
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC, &now);
    return now.tv_sec * 1000 + now.tv_nsec / 1000000;
}

void TimerList::Set(HWND window, TimerId id, UINT milliseconds, TimerCallback callback) {
    const UINT period = std::max(milliseconds, shortestPeriod);
    Timer timer{.window = window, .id = id, .period = period, .due = Now() + period, .callback = std::move(callback)};
    const std::lock_guard lock(m_lock);
    // Setting a timer that exists replaces its callback and starts its period anew.
    const auto old = Find(window, id);
    if (old == m_timers.end())
        m_timers.push_back(std::move(timer));
    else
        *old = std::move(timer);
}

bool TimerList::Kill(HWND window, TimerId id) {
    const std::lock_guard lock(m_lock);
    const auto timer = Find(window, id);
    if (timer == m_timers.end()) return false;
    m_timers.erase(timer);
    return true;
}

void TimerList::KillAllOf(HWND window) {
    const std::lock_guard lock(m_lock);
    std::erase_if(m_timers, [window](const Timer& timer) { return timer.window == window; });
}

std::optional<TimerList::Moment> TimerList::NextDue() const {
    const std::lock_guard lock(m_lock);
    const auto next = std::min_element(m_timers.begin(), m_timers.end(), [](auto& a, auto& b) { return a.due < b.due; });
    return next == m_timers.end() ? std::nullopt : std::optional(next->due);
}

bool TimerList::Take(MSG* message, HWND window, UINT first, UINT last, bool remove) {
    // Zero for both bounds means no filter.
    if ((first || last) && (WM_TIMER < first || WM_TIMER > last)) return false;
    const std::lock_guard lock(m_lock);
    if (m_timers.empty()) return false;
    const Moment now = Now();
    Timer* longest = nullptr;
    for (Timer& timer : m_timers)
        if (timer.due <= now && (!window || timer.window == window) && (!longest || timer.due < longest->due)) longest = &timer;
    if (!longest) return false;
    // Counts from now and not from the old moment, so missed periods aren't made up: a timer of
    // 100 ms due at 1000 and taken at 1350 is due next at 1450. Without remove it stays due.
    if (remove) longest->due = now + longest->period;
    *message = {.hwnd = longest->window, .message = WM_TIMER, .wParam = longest->id, .lParam = 0, .time = GetTickCount(), .pt = {}};
    return true;
}

TimerCallback TimerList::CallbackOf(HWND window, TimerId id) const {
    const std::lock_guard lock(m_lock);
    // Returns a copy, so the caller can run it without holding the lock.
    const auto timer = const_cast<TimerList*>(this)->Find(window, id);
    return timer == m_timers.end() ? TimerCallback() : timer->callback;
}

// The caller must hold m_lock; it isn't recursive, so locking here again would hang.
std::vector<TimerList::Timer>::iterator TimerList::Find(HWND window, TimerId id) {
    return std::find_if(m_timers.begin(), m_timers.end(),
                        [=](const Timer& timer) { return timer.window == window && timer.id == id; });
}
