#pragma once

#include "platform/text/CString.h"

#include <vector>

// A program that this one starts and watches. It lives on when this object or this program ends.
class ChildProcess {
public:
    ChildProcess() = default;
    ~ChildProcess();
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    // A program without a path is looked for in the folder. The arguments arrive as they are: no shell reads them.
    bool Start(const char* program, const std::vector<CString>& arguments, const char* folder);
    bool IsRunning();
    int Wait();        // its exit code; messages sent to this thread are answered meanwhile
    void Terminate();  // at once
    int ProcessId() const { return m_process; }

private:
    void Reap(bool wait);

    int m_process = 0;
    int m_exitCode = -1;
};
