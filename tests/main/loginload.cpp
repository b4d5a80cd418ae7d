#include "main/server/LoginLoad.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/messages.h"
#include "tests/support/WireTap.h"

#include <gtest/gtest.h>

#include <future>

namespace {

TEST(LoginLoad, ReadsOnceMoreWhatItMissed) {
    LoggedInUser user;
    std::atomic<HWND> asker = nullptr;
    std::promise<void> release;
    const WireTap slow(user.server, [&](const std::string& request) -> std::optional<std::string> {
        if (asker || TrRow(request).Text(trheader::code) != "2001") return std::nullopt;
        asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
        release.get_future().wait_for(std::chrono::seconds(20));  // also when the test has failed
        return std::nullopt;
    });
    ServerDisConnectAll();
    ASSERT_TRUE(ConnectAndLogIn(LoggedInUser::id, slow.Port()));
    SetGroupMngList(LoggedInUser::id, {});
    int loaded = 0;
    LoginLoad load([&] { ++loaded; });
    load.Begin({LoggedInUser::id});
    ASSERT_TRUE(Until([&] { return asker != nullptr; }));
    PostMessage(asker, WM_TIMER, 1, 0);  // the 30 seconds are over
    release.set_value();
    ASSERT_TRUE(Until([&] { return loaded == 1; }));
    std::vector<_ESGroupMng> groups;
    EXPECT_FALSE(GetGroupMngList(LoggedInUser::id, groups));
    load.ReadMissing();
    EXPECT_TRUE(Until([&] { return loaded == 2; }));
    EXPECT_TRUE(GetGroupMngList(LoggedInUser::id, groups));
    EXPECT_FALSE(load.IsIncomplete());
}

}  // namespace
