#pragma once

#include "common/BackgroundWork.h"

#include <new>
#include <type_traits>
#include <utility>

// What a window lets do without waiting for it: one errand after the other on a thread of their own. What comes of each is told on
// the windows' thread, but not to a window that is gone.
//     m_errands.Run([request](const StopSignal& stop) { return Fetch(request, stop); },
//                   [this](const WebReply& reply) { ShowState(reply); });
// Where the memory doesn't suffice, the result is an empty one, or the one that is given for this case.
class Errands {
public:
    template <class Errand, class Listener, class Result = std::invoke_result_t<Errand&, const StopSignal&>>
    void Run(Errand errand, Listener listener, Result result = {}) {
        Add([this, errand = std::move(errand), listener = std::move(listener), result = std::move(result)]() mutable {
            try {
                result = errand(m_work.StopRequest());
            } catch (const std::bad_alloc&) {
            }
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
