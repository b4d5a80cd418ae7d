#pragma once

#include "outside/operator/Company.h"
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"

#include <functional>

// A user of the example company, or another one, connected to the operator's server.
class LoggedInUser {
public:
    static constexpr const char* id = "0215881001";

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
    explicit LoggedInUser(OperatorServer::Office office) : LoggedInUser(id, "00000000011", "00000000100", office) {}
    ~LoggedInUser() { ServerDisConnectAll(); }

    // The server reads its company anew.
    void ChangeCompany(const std::function<void(Company& company)>& change) {
        server.Change(change);
        Connect();
    }
    CString Kept(const char* table, const char* key, const char* column) {
        Company company(server.CompanyFile());
        const Entry* entry = company[table].Find("key", key);
        return entry ? entry->Text(column) : CString("none");
    }

    OperatorServer server;

private:
    void Connect() {
        if (!MTServerConnect(m_userId, nullptr, "127.0.0.1", server.Port())) throw std::runtime_error("no connection");
    }

    const char* const m_userId;
};
