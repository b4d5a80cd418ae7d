#pragma once

#include "platform/window/queue.h"

#include <functional>
#include <memory>
#include <thread>

// A worker thread that can be posted to as soon as it is made. Its work may run a message loop of its own, which WM_QUIT ends.
class CWinThread {
public:
    explicit CWinThread(std::function<void()> work);
    ~CWinThread();  // posts WM_QUIT and joins
    CWinThread(const CWinThread&) = delete;
    CWinThread& operator=(const CWinThread&) = delete;

    BOOL PostThreadMessage(UINT message, WPARAM wParam = 0, LPARAM lParam = 0);
    void Join();  // messages sent to the calling thread are answered meanwhile
    bool HasEnded() const;

    ThreadId m_nThreadID = 0;

private:
    struct State;
    std::shared_ptr<State> m_state;
    std::thread m_thread;
};
