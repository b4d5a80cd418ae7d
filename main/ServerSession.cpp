/*
 * Holds the login of the main user and of the further lines that belong to it. KeepUser takes in
 * the login reply and sets the current user, company, options and rights; AskForLines and
 * KeepLines then add the other lines, which borrow from that reply, and ConnectLines connects
 * those that aren't yet. m_lines holds the ids, with the main user in front. TryAgain tests from a
 * thread of its own whether the server can be reached.
 */
#include "main/ServerSession.h"

#include "common/secrets.h"
#include "common/settings.h"
#include "main/log.h"
#include "main/options.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"
#include "store/options/keeping.h"
#include "store/paths.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/login.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>
#include <cstring>

namespace {

CString Installation() {
    CString folder;
    ESPATHGetExecPath(folder);
    return folder;
}

// Read from the settings file whenever one is created, so a changed address counts from the next
// attempt.
struct ServerAddress {
    CString address = Setting("COMPANY_ADDRESS"), port = Setting("MAIN_PORT");

    static CString Setting(const char* key) {
        return GetPrivateProfileString("HOST", key, "", SettingsFile("AppCfg.ini", Installation()));
    }
};

// The user's record is made of three pieces of the reply, one behind the other.
_ESUserInfo UserOf(const TrReply& reply) {
    _ESUserInfo user;
    // Copying starts at userKey and runs on into the members behind it, so their layout must match
    // the three pieces of the reply.
    char* place = user.userKey.bytes;
    for (const Field piece : {tr0001::reply::record1, tr0001::reply::record2, tr0001::reply::record3}) {
        const std::string_view bytes = reply.Bytes(piece);
        std::copy(bytes.begin(), bytes.end(), place);
        // Moves on by the piece's full width, which keeps the next piece at its fixed offset.
        place += piece.width;
    }
    return user;
}

void LoadOptions(const char* id) {
    LoadUserEnvInfo(id, FolderOf(SettingsFile("UserInfo.dat", Installation())));
}

}  // namespace

ServerSession::~ServerSession() {
    // A running attempt uses m_trial and this object, so it is broken off before the members go.
    m_trial.Break();
}

bool ServerSession::Connect(const char* id, HWND window) const {
    const ServerAddress server;
    return MTServerConnect(id, window, server.address, server.port);
}

TrRequest ServerSession::LoginRequest(const CString& password) const {
    TrRequest request(1, tr0001::length, nullptr);
    request.Text(tr0001::userId, UserId()).Text(tr0001::password, password);
    request.Text(tr0001::representative, m_command.representative.Text());
    return request;
}

TrRequest ServerSession::NewPasswordRequest(const CString& password) const {
    // Comes first, so the log knows the password before any request carries it.
    MainLog().KeepOut(password);
    TrRequest request = LoginRequest(password);
    return request.Text(tr0001::afterPasswordChange, "I"), request;
}

void ServerSession::KeepNewPassword(const CString& password) {
    m_command.password = password;
    // The settings get it only in sealed form, and only if the user has the password saved.
    if (SavesPassword()) SetUserInfoDat("USERINFO", "USER_DEFINE2", SealSecret(password.Text()));
}

void ServerSession::KeepUser(const TrReply& reply) {
    _ESUserInfo user = UserOf(reply);
    const CString& id = m_lines.front();
    // Must be read before SetCurrentID below, after which the id is no longer empty. Later logins
    // leave the current line and its loaded options alone.
    const bool isFirstLogin = GetCurrentID().IsEmpty();
    SetUserInfo(user);
    AddSubUserInfo(user);
    ShareTelephonePassword(user);
    if (isFirstLogin) SetCurrentID(id, id.GetLength());
    SetPhoneType(reply.Number(tr0001::reply::phoneType));
    SetCompanyID(user.companyId.bytes, sizeof user.companyId);
    SetCompanyNum(m_command.representative.bytes, sizeof m_command.representative);
    if (isFirstLogin) LoadOptions(id);
    KeepOptions(user);
    KeepRights(id, reply);
    // Kept for KeepLines, which gives the further lines the rights from this same reply.
    m_login = reply;
}

// The password may have been changed since the further lines were logged in.
void ServerSession::ShareTelephonePassword(const _ESUserInfo& user) const {
    for (const CString& line : m_lines) {
        _ESUserInfo info = UserWithId(line);
        info.webPassword = user.webPassword;
        // Written back only if the record found is really that line's own.
        if (info.userId == line) AddSubUserInfo(info);
    }
}

void ServerSession::AskForLines(HWND window, const TrReply* former) {
    TrRequest request(9017, tr9017::length, window);
    // Needs the company id, which KeepUser sets, so the user's login must have been taken in
    // before.
    request.Text(tr9017::mode, "3").Text(tr9017::userId, UserId()).Text(tr9017::companyId, GetCompanyID());
    if (former) request.Continue(tr9017::next, *former);
    request.Send(UserId());
}

void ServerSession::KeepLines(const TrReply& reply) {
    for (const TrRow& row : reply.Rows(tr9017::reply::users)) {
        const CString id = row.Text(tr9017::user::userId);
        // Skips lines already known, among them the main user, so a repeated answer adds nothing
        // twice.
        if (id.IsEmpty() || std::ranges::find(m_lines, id) != m_lines.end()) continue;
        // A further line starts as a copy of the main user, which gives it the same company and
        // passwords; only its own id, name and line number are replaced, and the key is emptied.
        _ESUserInfo user = MainUser();
        user.userId = id;
        user.userKey = "";
        user.name = row.Text(tr9017::user::name);
        user.lineNumber = row.Text(tr9017::user::lineNumber);
        AddSubUserInfo(user);
        LoadOptions(id);
        KeepOptions(user);
        KeepRights(id, *m_login);
        m_lines.push_back(id);
        SetMultiLogin(1);
    }
}

void ServerSession::ConnectLines(HWND window) {
    for (const CString& id : m_lines)
        if (!ServerIsConnected(id)) Connect(id, window);
}

// Giving up the main user ends everything, as the other lines hang on its login. Any other line
// goes alone.
void ServerSession::GiveUp(const CString& id) {
    if (m_command.userId == id) {
        Close();
        m_lines.clear();
    } else {
        MTServerDisConnect(id);
        std::erase(m_lines, id);
        RemoveSubUserInfo(id);
        // Of three lines two remain and the flag stays set; when only the main user is left it is
        // cleared.
        SetMultiLogin(m_lines.size() > 1);
    }
}

bool ServerSession::IsConnected() const {
    // With no lines at all this is true.
    return std::ranges::all_of(m_lines, [](const CString& id) { return ServerIsConnected(id); });
}

bool ServerSession::IsLoggedIn() const {
    return ServerIsConnected(UserId());
}

// Connecting may take long; the windows go on meanwhile.
void ServerSession::TryAgain(HWND window) {
    // One attempt at a time: while a thread still runs, further calls do nothing.
    if (m_attempt && !m_attempt->HasEnded()) return;
    // The address is read here, in the caller's thread, and the new thread gets its own copy.
    m_attempt = std::make_unique<CWinThread>([this, window, server = ServerAddress()] {
        const bool isThere = m_trial.Connect(server.address, server.port);
        m_trial.Close();
        // Posted rather than sent, so the thread can end without waiting for the window to handle
        // it.
        PostMessage(window, WM_SERVER_TRIED, isThere);
    });
}

void ServerSession::Close() {
    ServerDisConnectAll();
}
