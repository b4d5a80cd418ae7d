#pragma once

#include "platform/text/CString.h"

#include <string>
#include <vector>

// A program that this one starts and watches. It lives on when this object or this program ends.
class ChildProcess {
public:
    ChildProcess() = default;
    ~ChildProcess();
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    // It works in the folder; a program without a path is one of this folder. The arguments arrive as they are: no shell reads
    // them.
    bool Start(const char* program, const std::vector<CString>& arguments, const char* folder);
    bool StartInstalled(const char* command, std::vector<std::string> arguments);  // a command of the system; UTF-8

    bool IsRunning();
    int Wait();        // its exit code, -1 when it was ended; messages sent to this thread are answered meanwhile
    void Terminate();  // at once
    int ProcessId() const { return m_process; }

private:
    bool Spawn(const std::string& program, std::vector<std::string> arguments, const std::string& folder);
    void Reap(int how);
    void Forget();

    int m_process = 0;  // 0: none that runs
    int m_exitCode = -1;
};
