/*
 * Puts a file lock between programs inside a lock between threads, which guards m_depth; only the
 * outermost pair touches the file.
 */
#include "platform/system/CMutex.h"

#include <fcntl.h>

namespace {
constexpr int ownerPart = 1;
}

CMutex::CMutex(const char* name) : m_file("mutex", name) {}

void CMutex::Lock() {
    m_threads.lock();
    if (m_depth++ == 0) LockPart(m_file.Handle(), ownerPart, F_WRLCK, true);
}

void CMutex::Unlock() {
    if (--m_depth == 0) LockPart(m_file.Handle(), ownerPart, F_UNLCK, false);
    m_threads.unlock();
}
