#pragma once

#include "common/BackgroundWork.h"

#include <utility>

// What a window lets do without waiting for it: one errand after the other on a thread of their own. What comes of each is told on
// the windows' thread, but not to a window that is gone.
//     m_errands.Run([request](const StopSignal& stop) { return Fetch(request, stop); },
//                   [this](const WebReply& reply) { ShowState(reply); });
class Errands {
public:
    template <class Errand, class Listener>
    void Run(Errand errand, Listener listener) {
        Add([this, errand = std::move(errand), listener = std::move(listener)]() mutable {
            auto result = errand(m_work.StopRequest());
            m_work.Tell([this, result = std::move(result), listener = std::move(listener)]() mutable {
                StartNext();
                listener(std::move(result));
            });
        });
    }
    bool IsBusy() const { return m_isBusy; }

private:
    void Add(std::function<void()> errand);
    void StartNext();

    std::deque<std::function<void()>> m_waiting;
    bool m_isBusy = false;
    BackgroundWork m_work;
};
