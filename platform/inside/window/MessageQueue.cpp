/*
 * Keeps the messages of each thread and wakes the thread when something comes. Other threads add
 * to m_arrived and m_calls under m_lock; the owner moves arrivals to m_posted, which it reads
 * without locking. Fetch runs waiting calls first, then looks for posted messages, input, painting
 * and timers in that order. The thread that runs Qt also has a QtPump, which waits in Qt's loop
 * instead of on the condition variable. When a thread ends, its queue leaves the registry and is
 * closed, which still runs the calls that wait.
 */
#include "platform/inside/window/MessageQueue.h"

#include "platform/inside/window/QtPump.h"
#include "platform/inside/window/seam.h"

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <shared_mutex>
#include <unordered_map>
#include <utility>

namespace {

constexpr std::size_t roomToKeep = 16384;  // messages; what a flood needed beyond goes back

struct Threads {
    std::shared_mutex lock;
    std::unordered_map<ThreadId, std::shared_ptr<MessageQueue>> queues;
};
Threads& AllThreads() {
    static Threads& threads = *new Threads;  // threads may outlive the program's statics
    return threads;
}

std::atomic<MessageQueue*> windowsQueue = nullptr;

// Gives a thread its queue, and closes it when the thread ends.
struct ThreadsOwn {
    ThreadsOwn() {
        const std::lock_guard lock(AllThreads().lock);
        AllThreads().queues[static_cast<ThreadId>(gettid())] = queue;
    }
    ~ThreadsOwn() {
        {
            // The registry lock is released before Close, because the calls that Close runs may
            // look up queues themselves.
            const std::lock_guard lock(AllThreads().lock);
            AllThreads().queues.erase(static_cast<ThreadId>(gettid()));
        }
        queue->Close();
    }
    std::shared_ptr<MessageQueue> queue = std::make_shared<MessageQueue>();
};

}  // namespace

MessageQueue::MessageQueue() = default;
MessageQueue::~MessageQueue() = default;

// The first use creates and registers the queue, so until then Of finds none for this thread.
MessageQueue& MessageQueue::Mine() {
    thread_local ThreadsOwn own;
    return *own.queue;
}

// The shared pointer keeps the queue valid even if its thread ends meanwhile; Post and Call then
// return false.
std::shared_ptr<MessageQueue> MessageQueue::Of(ThreadId thread) {
    const std::shared_lock lock(AllThreads().lock);
    const auto found = AllThreads().queues.find(thread);
    return found == AllThreads().queues.end() ? nullptr : found->second;
}

MessageQueue* MessageQueue::OfWindows() {
    return windowsQueue.load(std::memory_order_acquire);
}

// The extra reference is never given up, which is why OfWindows can hand out a plain pointer. The
// pump is made before the pointer is published, so whoever sees the queue there finds it complete.
void MessageQueue::ServeWindows() {
    static const std::shared_ptr<MessageQueue>& forEver = *new std::shared_ptr<MessageQueue>(Of(GetCurrentThreadId()));
    m_pump = std::make_unique<QtPump>(*this);
    windowsQueue.store(forEver.get(), std::memory_order_release);
}

void MessageQueue::Close() {
    std::unique_lock lock(m_lock);
    m_isClosed = true;
    // Other threads use m_pump under this lock, so it must go under it too. The calls run after
    // unlocking, since they may post or call in turn.
    m_pump.reset();
    const auto calls = std::exchange(m_calls, {});
    lock.unlock();
    for (const auto& call : calls) call();
}

// A range of 0 to 0 means every message; otherwise both ends count, so 15 to 15 admits just 15.
bool MessageQueue::Filter::Admits(const MSG& message) const {
    return (!window || message.hwnd == window) && ((!first && !last) || (message.message >= first && message.message <= last));
}

bool MessageQueue::Post(const MSG& message) {
    std::unique_lock lock(m_lock);
    if (m_isClosed) return false;
    m_arrived.push_back(message);
    WakeUnlocking(lock);
    return true;
}

bool MessageQueue::Call(std::function<void()> call) {
    std::unique_lock lock(m_lock);
    if (m_isClosed) return false;
    m_calls.push_back(std::move(call));
    m_hasCalls = true;
    WakeUnlocking(lock);
    return true;
}

void MessageQueue::Wake() {
    std::unique_lock lock(m_lock);
    WakeUnlocking(lock);
}

void MessageQueue::WakeUnlocking(std::unique_lock<std::mutex>& lock) {
    // Only the first wake since the thread last looked does anything, so a thousand posts cost one
    // Qt event. The caller's lock then lets go by itself.
    if (std::exchange(m_isWoken, true)) return;
    if (m_pump) m_pump->Call();
    // Unlocking first spares the woken thread from running straight into the held lock.
    lock.unlock();
    m_woken.notify_all();
}

// m_quit has no lock, so this must run on the queue's own thread.
void MessageQueue::Quit(int exitCode) {
    m_quit = exitCode;
    Wake();
}

bool MessageQueue::Fetch(MSG* message, const Filter& filter, bool remove) {
    // Qt gets its turn before the look, so that a steady stream of messages can't starve input.
    if (m_pump) m_pump->LetQtWorkIfDue();
    if (!Take(message, filter, remove)) return false;
    if (m_pump) m_pump->KeepGoing();
    return true;
}

void MessageQueue::LookAround() {
    if (m_pump) m_pump->LetQtWork();
}

bool MessageQueue::Take(MSG* message, const Filter& filter, bool remove) {
    RunCalls();
    if (TakePosted(message, filter, remove)) return true;
    // Posted messages still go out before the end, but input, painting and timers no longer do.
    // Returning false lets the caller go on to TakeQuit.
    if (m_quit && filter.AdmitsAll()) return false;
    if (m_pump && (TakeInput(message, filter.window, filter.first, filter.last, remove) ||
                   TakePaint(message, filter.window, filter.first, filter.last)))
        return true;
    return timers.Take(message, filter.window, filter.first, filter.last, remove);
}

bool MessageQueue::TakeQuit(MSG* message, bool remove) {
    if (!m_quit) return false;
    *message = {.hwnd = nullptr, .message = WM_QUIT, .wParam = static_cast<WPARAM>(*m_quit), .lParam = 0, .time = 0, .pt = {}};
    if (remove) m_quit.reset();
    return true;
}

bool MessageQueue::TakePosted(MSG* message, const Filter& filter, bool remove) {
    // A filtered search must see the newest arrivals, while an unfiltered one can use up what it
    // has without locking.
    if (m_next == m_posted.size() || !filter.AdmitsAll()) Collect();
    for (std::size_t i = m_next; i < m_posted.size(); ++i) {
        if (!filter.Admits(m_posted[i])) continue;
        *message = m_posted[i];
        // Taking the front only moves m_next, which avoids shifting the rest. With A, B, C, taking
        // A sets it to 1; taking C by a filter erases index 2 and leaves B next.
        if (remove && i == m_next)
            ++m_next;
        else if (remove)
            m_posted.erase(m_posted.begin() + static_cast<std::ptrdiff_t>(i));
        return true;
    }
    return false;
}

void MessageQueue::Collect() {
    if (m_next == m_posted.size()) {
        if (m_posted.capacity() > roomToKeep) m_posted = {};
        m_posted.clear();
        m_next = 0;
    }
    const std::lock_guard lock(m_lock);
    // The swap also gives the emptied buffer to m_arrived, so the two take turns with their
    // memory. Otherwise arrivals go behind what is left, which keeps the order.
    if (m_posted.empty()) return m_posted.swap(m_arrived);
    m_posted.insert(m_posted.end(), m_arrived.begin(), m_arrived.end());
    m_arrived.clear();
}

void MessageQueue::RunCalls() {
    // The atomic flag spares the lock in the usual case, as this is asked for every message.
    if (!m_hasCalls) return;
    std::unique_lock lock(m_lock);
    // Those that come meanwhile wait for the next turn: threads that never stop sending hold up nothing else.
    for (std::size_t left = m_calls.size(); left > 0 && !m_calls.empty(); --left) {
        auto call = std::move(m_calls.front());
        m_calls.pop_front();
        m_hasCalls = !m_calls.empty();
        // A call may post, or run this function again and empty the list; hence no lock here and
        // the test for empty in the loop.
        lock.unlock();
        call();
        call = {};  // what it holds may post as it goes
        lock.lock();
    }
}

void MessageQueue::Wait() {
    if (m_pump)
        m_pump->WaitInQt();
    else
        WaitForWake(timers.NextDue());
}

void MessageQueue::WaitForWake(std::optional<TimerList::Moment> until) {
    std::unique_lock lock(m_lock);
    const auto isWoken = [this] { return m_isWoken; };
    // A timer due at 1500 with the clock at 1480 allows 20 ms; one already overdue doesn't wait at
    // all. The condition catches a wake that came before the wait began.
    if (until)
        m_woken.wait_for(lock, std::chrono::milliseconds(*until - TimerList::Now()), isWoken);
    else
        m_woken.wait(lock, isWoken);
    m_isWoken = false;
}

void MessageQueue::AnswerUntil(const std::function<bool()>& done) {
    for (RunCalls(); !done(); RunCalls()) WaitForWake({});
    // The waits used up the wake of messages that were left lying, so it is raised again for the
    // next ordinary wait.
    Wake();
}

void MessageQueue::Forget(HWND window) {
    timers.KillAllOf(window);
    // Arrivals are collected first, or messages for the window could still turn up later. Entries
    // before m_next are already used and stay, so that m_next remains right.
    Collect();
    const auto isOfWindow = [window](const MSG& message) { return message.hwnd == window; };
    m_posted.erase(std::remove_if(m_posted.begin() + static_cast<std::ptrdiff_t>(m_next), m_posted.end(), isOfWindow),
                   m_posted.end());
}
