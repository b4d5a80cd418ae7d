#pragma once

#include "platform/system/NamedFile.h"

#include <mutex>

// A lock by name between threads and the user's programs. A thread may take it again while it holds it; what an ended program
// held is free again.
class CMutex {
public:
    explicit CMutex(const char* name);

    bool AlreadyExisted() const { return m_file.AlreadyExisted(); }  // another holder, here or in another program, had it before
    void Lock();
    void Unlock();

    // For std::lock_guard
    void lock() { Lock(); }
    void unlock() { Unlock(); }

private:
    std::recursive_mutex m_threads;
    int m_depth = 0;
    NamedFile m_file;
};
