#pragma once

#include "platform/window/application.h"
#include "starter/login/CESStarterDlg.h"

class CESStarterApp {
public:
    explicit CESStarterApp(const ProgramArguments& arguments);

    int Run();
    StarterMode ReadCommandRecord() const;

private:
    static bool ShowRunningCopy();

    CString m_first, m_second;
};
