#include "starter/CESStarterApp.h"

#include "common/settings.h"
#include "platform/system/CMutex.h"
#include "platform/system/profile.h"

CESStarterApp::CESStarterApp(const ProgramArguments& arguments) {
    const auto& values = arguments.values;
    if (values.size() > 2) return;
    if (!values.empty()) m_first = CString(values[0]).TrimRight();
    if (values.size() == 2) m_second = CString(values[1]).TrimRight();
}

int CESStarterApp::Run() {
    if (m_first.IsEmpty() && ShowRunningCopy()) return 0;
    const CMutex running(starterMutex);
    CESStarterDlg(ReadCommandRecord()).DoModal();
    return 0;
}

StarterMode CESStarterApp::ReadCommandRecord() const {
    const CommandRecord record(m_first);
    const char letter = record.letter.bytes[0];
    if (!record.IsValid() || std::string_view("DORT").find(letter) == std::string_view::npos) return {};
    if (letter == StarterMode::Other) return {.letter = StarterMode::Other};
    return {.letter = static_cast<StarterMode::Letter>(letter), .received = record, .secondArgument = m_second};
}

// Unless several may run, the one that does comes to the front.
bool CESStarterApp::ShowRunningCopy() {
    const CString file = SettingsFile("UserInfo.dat");
    const CString several = GetPrivateProfileString("USERINFO", "DUALEXECUTE", "", file).Left(1);
    if (several.IsEmpty()) WritePrivateProfileString("USERINFO", "DUALEXECUTE", "0", file);
    if (!several.IsEmpty() && !(several == "0")) return false;
    HWND window = FindWindow(mainWindowClass, nullptr);
    if (!window) window = FindWindow(starterWindowClass, nullptr);
    if (window) PostMessage(window, WM_SYSCOMMAND, SC_RESTORE);
    return window;
}
