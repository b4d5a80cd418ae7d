#pragma once

#include "common/keys.h"
#include "outside/operator/Company.h"
#include "store/Ledgerbase.h"
#include "tests/support/logins.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"
#include "uibase/requests/Saving.h"

#include <functional>

// A user of the example company, or another one, connected to the operator's server.
class LoggedInUser {
public:
    static constexpr const char* id = "0215881001";
    enum Staff { OperatorsStaff };

    explicit LoggedInUser(const char* userId = id, const char* key = "00000000011", const char* companyId = "00000000100",
                          OperatorServer::Office office = OperatorServer::Office::Small)
        : server(office), m_userId(userId) {
        _ESUserInfo user;
        user.userKey = key;
        user.companyId = companyId;
        user.userId = userId;
        SetUserInfo(user);
        AddSubUserInfo(user);
        SetCurrentID(userId, 10);
        SetCompanyID(companyId, 11);
        LoadUserEnvInfo(userId, "");
        Connect();
    }
    explicit LoggedInUser(Staff) : LoggedInUser("0215770001", "00000000021", "00000000002") {}
    explicit LoggedInUser(OperatorServer::Office office) : LoggedInUser(id, "00000000011", "00000000100", office) {}
    ~LoggedInUser() {
        Saving::ForgetAll();  // what one test leaves unanswered would be told in another
        ServerDisConnectAll();
    }

    // The server reads its company anew.
    void ChangeCompany(const std::function<void(Company& company)>& change) {
        server.Change(change);
        Connect();
    }
    // What the server has of an entry: by its key, or by another column. A key may begin with zeros: compare its BareKey.
    CString Kept(const char* table, const char* key, const char* wanted) { return Kept(table, "key", key, wanted); }
    CString Kept(const char* table, const char* column, const char* text, const char* wanted) {
        Company company(server.CompanyFile());
        const Entry* entry = company[table].Find(column, text);
        return entry ? entry->Text(wanted) : CString("none");
    }
    std::size_t Count(const char* table) {
        Company company(server.CompanyFile());
        return company[table].entries.size();
    }

    void Connect() { Connect(server.Port()); }
    void Connect(const char* port) {
        if (!ConnectAndLogIn(m_userId, port)) throw std::runtime_error("no connection");
    }

    OperatorServer server;

private:
    const char* const m_userId;
};
