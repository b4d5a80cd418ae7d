#pragma once

#include "common/CommandRecord.h"
#include "platform/window/CWinThread.h"
#include "serverlink/RecordSocket.h"
#include "serverlink/Wirelink.h"
#include "store/records.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"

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
    bool Connect(HWND window) const { return Connect(UserId(), window); }
    TrRequest LoginRequest() const { return LoginRequest(m_command.password.Text()); }
    bool HasPassword(const CString& password) const { return m_command.password == password; }
    TrRequest NewPasswordRequest(const CString& password) const;
    void KeepNewPassword(const CString& password);                   // once the server has accepted it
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
    CString UserId() const { return m_command.userId.Text(); }
    bool SavesPassword() const { return m_command.savesPassword == "1"; }
    bool SavesLogin() const { return m_command.savesId == "1" && SavesPassword(); }
    const std::vector<CString>& Lines() const { return m_lines; }

private:
    bool Connect(const char* id, HWND window) const;
    TrRequest LoginRequest(const CString& password) const;
    void ShareTelephonePassword(const _ESUserInfo& user) const;

    CommandRecord m_command;
    std::optional<TrReply> m_login;
    std::vector<CString> m_lines;  // user ids
    RecordSocket m_trial{[](const std::string&) {}, [] {}};
    std::unique_ptr<CWinThread> m_attempt;  // to reach the server by m_trial
};
