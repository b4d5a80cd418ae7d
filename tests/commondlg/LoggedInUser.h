#pragma once

#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/messages.h"
#include "tests/support/OperatorServer.h"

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
        if (!MTServerConnect(id, nullptr, "127.0.0.1", server.Port())) throw std::runtime_error("no connection");
    }
    ~LoggedInUser() { ServerDisConnectAll(); }

    OperatorServer server;
};
