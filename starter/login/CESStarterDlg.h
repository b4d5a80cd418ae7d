#pragma once

#include "common/BackgroundWork.h"
#include "common/CommandRecord.h"
#include "controls/shared/CToolTipWnd.h"
#include "platform/controls/standard.h"
#include "platform/system/ChildProcess.h"
#include "platform/window/CDialog.h"
#include "starter/link/conversation.h"
#include "starter/link/StarterError.h"
#include "starter/login/SavedLogin.h"
#include "starter/parts/CMyToolBtn.h"
#include "starter/parts/CStaticUrl.h"
#include "starter/update/CESRecovSubDlg.h"

#include <map>

// How the starter was started, and what the main program gave it for that.
struct StarterMode {
    enum Letter : char { Normal = 'N', Other = 'O', Again = 'T', Changed = 'D', Recovered = 'R' };

    Letter letter = Normal;
    CommandRecord received{};
    CString secondArgument{};
};

// The login window: logs the user in, has the installation brought up to date and starts the main program, which closes it.
class CESStarterDlg : public CDialog {
public:
    explicit CESStarterDlg(StarterMode mode);

    BOOL PreTranslateMessage(MSG* message) override;

protected:
    BOOL OnInitDialog() override;
    void OnCancel() override;
    const MessageTable& Messages() const override;

private:
    // The window
    void LayOut();
    void LoadImages();
    void CutShape();
    void ShowChoices();
    void ShowRepresentative();
    BOOL OnEraseBkgnd(CDC& dc);
    CBrush* OnCtlColor(CtlColorRequest& request);
    LRESULT OnNcHitTest(CPoint screen);
    void OnShown();
    void LeaveFilledId();
    void OnPasswordLeft();
    void ToggleSavesId();
    void ToggleSavesPassword();
    void OnPhoneNumber();
    void OnHomePage();
    void OnRemoteSupport();
    void OnPasswordMenu();
    void OnEnter();

    // Logging in
    void OnConnect();
    void LogInByItself();
    bool IsFormComplete();
    bool CheckServerSettings();
    bool Refuse(const char* why, int field);           // false
    enum class Patience { None, UntilServerIsThere };  // for some seconds
    void StartConnect(Patience patience = Patience::None);
    void Converse(const LoginDetails& details, Patience patience);
    bool LogIn(CMySocket& connection, const LoginDetails& details, Patience patience);  // false: to be tried again
    void OnConnectTick();
    void OnFailed(const StarterError& error);
    void SetLoginBusy(bool busy);
    void ResetLoginForm();
    void ChangePassword();
    void OnPasswordChanged(const CString& password);
    void SaveLoginSettings();

    // The main program
    void TellFailures(const std::vector<CString>& files);
    void LaunchMainProgram();
    void RelaunchAfterRecovery();
    void AskForCompanyServer(const CString& representative);
    bool StartMainProgram(CommandRecord record, const CString& secondArgument);
    void OnMainProgramTick();
    void OnStarterClose();
    void OnStarterErrorText(WPARAM wParam, LPARAM window);
    void ShowErrorText();

    StarterMode m_mode;
    SavedLogin m_login;
    Handover m_handover;
    bool m_hasLoggedIn = false;
    int m_connectTicks = 0;
    CString m_errorText;  // of the main program
    ChildProcess m_mainProgram;

    CBitmap m_picture, m_icon;
    CBrush m_white;
    CFont m_fieldFont, m_wordFont;
    CStaticUrl m_representative;
    std::map<int, CMyToolBtn> m_buttons;
    CToolTipWnd m_capsLockHint;
    BackgroundWork m_work;  // tells the panel, which must outlast it
    CESRecovSubDlg m_panel{m_work};
};
