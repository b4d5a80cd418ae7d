#pragma once

#include "platform/inside/window/TimerList.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

class QtPump;

// The messages of one thread (private to the layer). Any thread may add to it; only its own takes from it.
class MessageQueue {
public:
    struct Filter {
        HWND window = nullptr;
        UINT first = 0, last = 0;
        bool Admits(const MSG& message) const;
        bool AdmitsAll() const { return !window && !first && !last; }
    };

    MessageQueue();
    ~MessageQueue();

    static MessageQueue& Mine();
    static std::shared_ptr<MessageQueue> Of(ThreadId thread);  // none: it has no queue, or has ended
    static MessageQueue* OfWindows();                          // of the thread that runs Qt; lives as long as the process

    // False: the thread takes no more.
    bool Post(const MSG& message);
    bool Call(std::function<void()> call);  // runs on the queue's thread before its next message
    void Wake();
    void Quit(int exitCode);

    bool Fetch(MSG* message, const Filter& filter, bool remove);  // WM_QUIT aside
    bool TakeQuit(MSG* message, bool remove);
    void LookAround();  // has input that has just come queued
    void Wait();        // until something may have come
    void AnswerUntil(
        const std::function<bool()>& done);  // what others send is answered, all else waits; Wake() has done asked again
    void Forget(HWND window);

    void ServeWindows();  // from now on this is the windows' queue; Qt is up
    void Close();         // whoever waits for an answer gets it now

    TimerList timers;

private:
    friend class QtPump;
    bool Take(MSG* message, const Filter& filter, bool remove);
    bool TakePosted(MSG* message, const Filter& filter, bool remove);
    void Collect();
    void RunCalls();
    void WakeUnlocking(std::unique_lock<std::mutex>& lock);
    void WaitForWake(std::optional<TimerList::Moment> until);

    std::mutex m_lock;
    std::condition_variable m_woken;
    bool m_isWoken = false;  // something came since the thread last looked
    bool m_isClosed = false;
    std::vector<MSG> m_arrived;
    std::deque<std::function<void()>> m_calls;
    std::atomic<bool> m_hasCalls = false;

    // Only the queue's thread touches these.
    std::vector<MSG> m_posted;
    std::size_t m_next = 0;
    std::optional<int> m_quit;
    std::unique_ptr<QtPump> m_pump;
};
