#pragma once

#include "platform/text/CString.h"

#include <functional>
#include <vector>

class CWnd;

// Libraries register what to do once the desktop is up and before it ends; libraries that load later start at once.
// Endings run in the reverse order of the starts, also at an exit in the midst of the program; a library that is unloaded earlier
// ends then. A static object that an ending uses has to be made by the start.
class LibraryHooks {
public:
    explicit LibraryHooks(std::function<void()> start, std::function<void()> end = {});
    ~LibraryHooks();
    LibraryHooks(const LibraryHooks&) = delete;
    LibraryHooks& operator=(const LibraryHooks&) = delete;

private:
    friend class StartedLibraries;
    std::function<void()> m_start, m_end;
    bool m_isStarted = false;
};

struct ProgramArguments {
    std::vector<CString> values;  // without the program's own name
};

// Brings the desktop up, runs the program and takes the desktop down again. main() of every program calls this alone.
// The program shows its windows and either runs a modal dialog or calls RunMessageLoop.
int RunProgram(int argc, char** argv, const std::function<int(const ProgramArguments&)>& program);
int RunMessageLoop();  // until WM_QUIT; its exit code

CWnd* GetMainWindow();
void SetMainWindow(CWnd* window);
