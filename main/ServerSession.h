#pragma once

#include "common/CommandRecord.h"
#include "platform/window/CWinThread.h"
#include "serverlink/RecordSocket.h"
#include "serverlink/Wirelink.h"
#include "store/records.h"
#include "transactions/TrReply.h"

#include <memory>
#include <optional>
#include <vector>

// Posted to a session's window after TryAgain: wParam 1 when the server can be reached.
constexpr UINT WM_SERVER_TRIED = 0x8152;

// The user's connections to the operator's server: the user's own line first, then the lines that are logged in with it.
class ServerSession {
public:
    explicit ServerSession(const CommandRecord& command) : m_command(command), m_lines{command.userId.Text()} {}
    ~ServerSession();

    // The window hears of replies, of what the server tells unasked, and of a loss.
    bool LogIn(HWND window);  // 1: asked; the reply is transaction 1
    bool HasPassword(const CString& password) const { return m_command.password == password; }
    bool TellNewPassword(const CString& password, HWND window);  // 1: asked; the reply to transaction 1 has afterPasswordChange
    bool ChangesPassword() const { return !m_newPassword.IsEmpty(); }
    void KeepNewPassword();  // once the server has accepted it
    void ForgetNewPassword() { m_newPassword.Empty(); }
    void KeepUser(const TrReply& reply);                             // into the store
    void AskForLines(HWND window, const TrReply* former = nullptr);  // the reply is transaction 9017
    void KeepLines(const TrReply& reply);
    void ConnectLines(HWND window);

    // Its user has logged in elsewhere. With the user's own line goes everything.
    void GiveUp(const CString& id);
    bool HasGivenUp() const { return m_lines.empty(); }
    bool IsConnected() const;  // every line that wasn't given up
    bool IsLoggedIn() const;   // the user's own line
    void TryAgain(HWND window);
    void Close();

    const CommandRecord& Command() const { return m_command; }
    bool SavesPassword() const { return m_command.savesPassword == "1"; }
    bool SavesLogin() const { return m_command.savesId == "1" && SavesPassword(); }
    const std::vector<CString>& Lines() const { return m_lines; }

private:
    bool Connect(const char* id, HWND window) const;
    void ShareTelephonePassword(const _ESUserInfo& user) const;
    bool AskToLogIn(HWND window, const CString& password, const char* afterPasswordChange = "") const;

    CommandRecord m_command;
    CString m_newPassword;
    std::optional<TrReply> m_login;
    std::vector<CString> m_lines;  // user ids
    RecordSocket m_trial{[](const std::string&) {}, [] {}};
    std::unique_ptr<CWinThread> m_attempt;  // to reach the server by m_trial
};
