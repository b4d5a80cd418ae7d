#pragma once

#include "phonedlg/frame/CESWrapperDlg.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/WireTap.h"

#include <gtest/gtest.h>

// Phone windows of a user who is logged in at his operator's server.
class PhoneWindows : public testing::Test {
protected:
    PhoneWindows() = default;
    explicit PhoneWindows(LoggedInUser::Staff staff) : user(staff) {}
    ~PhoneWindows() override { CloseOpenDialogs(); }

    CString Kept(const char* table, const char* column, const char* text, const char* wanted) {
        return user.Kept(table, column, text, wanted);
    }
    std::size_t Count(const char* table) { return user.Count(table); }

    // From now on the server answers as a test says, but for what that leaves to it.
    void AnswerBy(WireTap::Answer answer) {
        ServerDisConnectAll();
        tap.emplace(user.server, std::move(answer));
        ASSERT_TRUE(ConnectAndLogIn(LoggedInUser::id, tap->Port()));
    }

    std::optional<WireTap> tap;
    LoggedInUser user;
};
