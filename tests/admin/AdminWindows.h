#pragma once

#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <future>

// Windows of the administration.
class AdminWindows : public testing::Test {
protected:
    ~AdminWindows() override { CloseOpenDialogs(); }
};

// From now on a user's answers to one kind of request are kept back until they are released.
class SlowAnswers {
public:
    SlowAnswers(const OperatorServer& server, const char* userId, const char* code)
        : m_tap(server, [this, code](const std::string& request) -> std::optional<std::string> {
              if (TrRow(request).Text(trheader::code) != code) return std::nullopt;
              m_asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
              m_isReleased.wait_for(std::chrono::seconds(20));  // also when the test has failed
              return std::nullopt;
          }) {
        ServerDisConnectAll();
        EXPECT_TRUE(ConnectAndLogIn(userId, m_tap.Port()));
    }
    void LetTimePass() {
        EXPECT_TRUE(Until([&] { return m_asker != nullptr; }));
        PostMessage(m_asker, WM_TIMER, 1, 0);  // the 30 seconds are over
    }
    void Release() { m_release.set_value(); }

private:
    std::promise<void> m_release;
    const std::shared_future<void> m_isReleased = m_release.get_future().share();
    std::atomic<HWND> m_asker = nullptr;
    WireTap m_tap;
};

class StaffWindows : public AdminWindows {
protected:
    LoggedInUser user{LoggedInUser::OperatorsStaff};
};
