#pragma once

#include "platform/window/application.h"
#include "starter/login/CESStarterDlg.h"

class CESStarterApp {
public:
    explicit CESStarterApp(const ProgramArguments& arguments);

    int Run();

private:
    StarterMode ReadCommandRecord() const;
    static bool ShowRunningCopy();

    CString m_first, m_second;
};
