#include "starter/link/conversation.h"

#include "common/settings.h"
#include "platform/system/profile.h"
#include "starter/link/StarterError.h"
#include "transactions/login.h"

namespace {

CString HostSetting(const char* key) {
    return GetPrivateProfileString("HOST", key, "", SettingsFile("AppCfg.ini")).TrimRight();
}

CString AskForAddress(CMySocket& connection, const CString& representative) {
    TrRequest request(0, tr0000::length, nullptr);
    request.Text(tr0000::representative, representative);
    const TrReply* reply = nullptr;
    try {
        reply = &connection.Ask(request);
    } catch (const StarterError&) {
        throw StarterError{{sendFailed}};
    }
    if (reply->Failed()) throw StarterError{{reply->ErrorText()}};
    return reply->Text(tr0000::reply::address).Trim();
}

TrReply AskToLogIn(CMySocket& connection, const LoginDetails& details, HWND window, const char* afterPasswordChange = "") {
    TrRequest login(1, tr0001::length, window);
    login.Text(tr0001::afterPasswordChange, afterPasswordChange);
    login.Text(tr0001::userId, details.userId).Text(tr0001::password, details.password);
    login.Text(tr0001::representative, details.representative);
    const TrReply& user = connection.Ask(login);
    if (user.Failed()) throw StarterError{{user.ErrorText()}};
    return user;
}

bool HasProductStep(const TrReply& login) {
    return login.Number(tr0001::reply::phoneType) <= 0;
}

}  // namespace

void ConnectToDirectoryServer(CMySocket& connection) {
    connection.Connect(HostSetting("SERVER_ADDRESS"), HostSetting("MAIN_PORT"));
}

void LookupCompanyServer(CMySocket& connection, const CString& representative) {
    ConnectToDirectoryServer(connection);
    const CString address = AskForAddress(connection, representative);
    connection.Close();
    WritePrivateProfileString("HOST", "COMPANY_ADDRESS", address.IsEmpty() ? HostSetting("SERVER_ADDRESS") : address,
                              SettingsFile("AppCfg.ini"));
    WritePrivateProfileString("HOST", "ADDRESS_NEWVERSION", "YES", SettingsFile("AppCfg.ini"));
}

void ConnectToCompanyServer(CMySocket& connection, const CString& representative) {
    LookupCompanyServer(connection, representative);
    connection.Connect(HostSetting("COMPANY_ADDRESS"), HostSetting("MAIN_PORT"));
}

void Login(CMySocket& connection, const LoginDetails& details, HWND window) {
    const TrReply user = AskToLogIn(connection, details, window);
    if (!HasProductStep(user)) return;

    TrRequest product(2, tr0002::length, window);
    product.Text(tr0002::userKey, user.Text(tr0001::reply::userKey));
    product.Text(tr0002::product, details.product).Text(tr0002::address, details.address);
    const TrReply& reply = connection.Ask(product);
    if (reply.Failed()) throw StarterError{{noConnection, reply.ErrorText()}};
}

void ChangePassword(CMySocket& directory, CMySocket& company, const LoginDetails& details, const CString& newPassword,
                    HWND window) {
    ConnectToCompanyServer(company, details.representative);
    AskToLogIn(company, details, window);
    LoginDetails changed = details;
    changed.password = newPassword;
    AskToLogIn(directory, changed, window, "I");
}
