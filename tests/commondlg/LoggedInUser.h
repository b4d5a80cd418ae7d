#pragma once

#include "outside/operator/Company.h"
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"

#include <functional>

// A user of the example company, connected to its operator's server.
class LoggedInUser {
public:
    static constexpr const char* id = "0215881001";

    LoggedInUser() {
        _ESUserInfo user;
        user.userKey = "00000000011";
        user.companyId = "00000000100";
        user.userId = id;
        SetUserInfo(user);
        AddSubUserInfo(user);
        SetCurrentID(id, 10);
        SetCompanyID("00000000100", 11);
        LoadUserEnvInfo(id, "");
        Connect();
    }
    ~LoggedInUser() { ServerDisConnectAll(); }

    // The server reads its company anew.
    void ChangeCompany(const std::function<void(Company& company)>& change) {
        Company company(server.CompanyFile());
        change(company);
        company.Save();
        server.Restart();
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
        if (!MTServerConnect(id, nullptr, "127.0.0.1", server.Port())) throw std::runtime_error("no connection");
    }
};
