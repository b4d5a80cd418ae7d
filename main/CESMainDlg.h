#pragma once

#include "main/CallLog.h"
#include "main/CompanyLists.h"
#include "main/restart.h"
#include "main/ServerSession.h"
#include "platform/system/CNotifyIcon.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <optional>

// The main window. It lives in the notification area; closing it only hides it there.
class CESMainDlg : public CESBaseDlgEx {
public:
    explicit CESMainDlg(ServerSession& session);

    void CloseDialog() override;
    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    // The connection
    void OnServerClosed(WPARAM how, LPARAM);
    void OnReconnect();
    void OnServerTried(WPARAM reached, LPARAM);
    void OnLoggedInAgain(const TrReply& reply);
    void OnLoggedInElsewhere(const TrReply& event);
    void OpenLines();
    void OnNewPassword(const TrReply& reply);
    void ShowStatus(const char* text, COLORREF colour);

    // What the server tells
    void OnCall(const TrReply& event);
    void ShowRinging(int row);
    void OnMessage(const TrReply& event);
    void OnCustomer(const TrReply& card);
    void OnGroups(const TrReply& reply) { m_lists.KeepGroups(reply); }
    void OnRefusedNumbers(const TrReply& reply) { m_lists.KeepRefusedNumbers(reply); }

    // What other windows ask for
    void OnOpenFunction(WPARAM function, LPARAM);
    void OnRestartRequest(WPARAM, LPARAM toLoginWindow);
    void OnRecordUploaded(WPARAM, LPARAM text);
    void OnCurrentUserChanged();
    void OnStartRecovery(WPARAM starter, LPARAM);

    // What the user asks for
    void OnTrayIcon(WPARAM, LPARAM mouse);
    void ShowTrayMenu();
    void Open();
    void ChooseLine();
    void LogInAnotherUser();
    void ChangePassword();
    void AskToEnd();
    bool Confirms(const char* question);
    void RestartAsSameUser(Restart how);
    void RestartAndEnd(Restart how);

    ServerSession& m_session;
    CompanyLists m_lists{*this};
    std::optional<CallLog> m_calls;
    std::optional<CNotifyIcon> m_trayIcon;
    SharedBitmap m_picture;
};
