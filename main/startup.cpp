#include "main/startup.h"

#include "main/CESLoginWnd.h"
#include "main/CESMainDlg.h"
#include "main/log.h"
#include "main/restart.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"

int RunFrontdesk(const ProgramArguments& arguments) {
    MainLog().InitLog("PeltaMain");
    MainLog().LoadLogSettings();
    if (arguments.values.size() != 1) return !StartStarterAnew();
    const CString argument = CString(arguments.values.front()).TrimLeft(' ').TrimRight(' ');
    if (argument.GetLength() != CommandRecord::argumentLength) {
        AfxMessageBox("매개변수 에러발생...");
        return 1;
    }
    const CommandRecord command(argument);
    if (!command.IsValid()) return !StartStarterAnew();
    MainLog().KeepOut(command.password.Text());
    if (ReplaceStarterFromRecov(command)) return 0;

    ServerSession session(command);
    if (!CESLoginWnd(session, command.Starter()).LogIn()) return 1;
    SendMessage(command.Starter(), WM_STARTER_CLOSE);
    return CESMainDlg(session).DoModal() < 0;
}
