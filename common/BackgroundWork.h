#pragma once

#include "common/StopSignal.h"
#include "platform/window/CWnd.h"

#include <deque>
#include <mutex>
#include <thread>

// Work that would keep the windows waiting, on a thread of its own. It never touches a window: what it has to tell runs as a step
// on the windows' thread.
class BackgroundWork : public CWnd {
public:
    using Step = std::function<void()>;

    BackgroundWork();
    ~BackgroundWork() override { Stop(); }

    void Start(std::function<void()> work);  // in place of what was going on
    void Stop();                             // no step that it has told runs any more
    const StopSignal& StopRequest() const { return m_stop; }

    void Tell(Step step);

private:
    const MessageTable& Messages() const override;
    void OnStep();

    StopSignal m_stop;
    std::thread m_thread;
    std::mutex m_mutex;
    std::deque<Step> m_steps;
};
