#pragma once

#include <atomic>

// Nobody wants the work any more: thrown wherever it waits.
struct Stopped {};

// Ends the waiting of a worker thread at once.
class StopSignal {
public:
    StopSignal();
    ~StopSignal();
    StopSignal(const StopSignal&) = delete;
    StopSignal& operator=(const StopSignal&) = delete;

    void Set();
    void Clear();

    void Check() const;                 // throws Stopped when it is set
    void Wait(int milliseconds) const;  // or throws Stopped
    int Event() const { return m_event; }  // can be read once it is set, for those who wait by other means
    // Until the socket is ready for these events of poll(), or throws Stopped; false when the time is over.
    bool WaitFor(int socket, short events, int milliseconds) const;

private:
    std::atomic<bool> m_isSet = false;
    int m_event;
};
