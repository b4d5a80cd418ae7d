#pragma once

#include "main/server/LoginLoad.h"
#include "main/server/ServerEvent.h"
#include "main/ServerSession.h"
#include "platform/window/CWnd.h"
#include "uibase/requests/QuietQuestion.h"

class CESMainDlg;

// The main window's connection to the operator's server: keeps it up, loads what the user's windows need after each login, and
// hears what the server tells. It is a window that nobody sees.
class ServerDesk : public CWnd {
public:
    ServerDesk(ServerSession& session, CESMainDlg& main);

    void OpenLines();
    void ReadMissingLists() { m_load.ReadMissing(); }
    void GiveUpLine(CString userId);  // its user has logged in elsewhere
    bool HasPassword(const CString& password) const { return m_session.HasPassword(password); }
    void TellNewPassword(const CString& password);

protected:
    const MessageTable& Messages() const override;

private:
    void OnServerClosed(WPARAM how, LPARAM);
    void OnReconnect();
    void OnServerTried(WPARAM reached, LPARAM);
    void OnRecord(WPARAM, LPARAM record);
    void OnLogin(const TrReply* reply);
    void OnNewPassword(const TrReply* reply, const CString& password);
    void OnLoaded();

    ServerSession& m_session;
    CESMainDlg& m_main;
    EventTeller m_events;
    LoginLoad m_load;
    QuietQuestion m_login, m_newPassword;
};
