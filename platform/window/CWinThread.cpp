/*
 * Runs the given work on a thread and joins it without blocking messages: the worker reports its
 * end through a State that both sides hold, and Join answers sent messages until then.
 */
#include "platform/window/CWinThread.h"

#include "platform/inside/window/MessageQueue.h"

#include <future>

struct CWinThread::State {
    std::atomic<bool> hasEnded = false;
    std::mutex lock;
    MessageQueue* waiting = nullptr;  // the queue of the thread that joins

    void End() {
        const std::lock_guard guard(lock);
        hasEnded = true;
        if (waiting) waiting->Wake();
    }
};

CWinThread::CWinThread(std::function<void()> work) : m_state(std::make_shared<State>()) {
    std::promise<ThreadId> id;
    std::future<ThreadId> started = id.get_future();
    m_thread = std::thread([state = m_state, work = std::move(work), id = std::move(id)]() mutable {
        id.set_value(GetCurrentThreadId());
        work();
        // What the work has captured goes on this thread, before anyone is told that it has ended.
        work = {};
        state->End();
    });
    m_nThreadID = started.get();
}

CWinThread::~CWinThread() {
    PostThreadMessage(WM_QUIT);
    Join();
}

BOOL CWinThread::PostThreadMessage(UINT message, WPARAM wParam, LPARAM lParam) {
    return !HasEnded() && ::PostThreadMessage(m_nThreadID, message, wParam, lParam);
}

void CWinThread::Join() {
    if (!m_thread.joinable()) return;
    {
        // Under the same lock as End: either End finds the queue to wake, or hasEnded is already
        // set when the waiting begins.
        const std::lock_guard guard(m_state->lock);
        m_state->waiting = &MessageQueue::Mine();
    }
    MessageQueue::Mine().AnswerUntil([this] { return HasEnded(); });
    m_thread.join();
}

bool CWinThread::HasEnded() const {
    return m_state->hasEnded;
}
