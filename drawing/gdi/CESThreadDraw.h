#pragma once

#include "platform/system/CMutex.h"
#include "platform/window/CWinThread.h"

#include <optional>

class CWnd;

// Draws table cells into bitmaps away from the windows' thread.
class CESThreadDraw {
public:
    CWinThread* Start(const CWnd* target);
    void Stop();
    int Lock();
    int Unlock();

private:
    std::optional<CMutex> m_mutex;
    std::unique_ptr<CWinThread> m_thread;
};
