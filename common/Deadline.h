#pragma once

#include "platform/window/queue.h"

// How long all of something may take, however many waits it has.
class Deadline {
public:
    explicit Deadline(int milliseconds) : m_length(milliseconds) {}

    int Left() const {  // milliseconds; 0: it is over
        const DWORD passed = GetTickCount() - m_begun;
        return passed < static_cast<DWORD>(m_length) ? m_length - static_cast<int>(passed) : 0;
    }

private:
    const int m_length;
    const DWORD m_begun = GetTickCount();
};
