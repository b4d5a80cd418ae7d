#pragma once

#include "phonedlg/frame/CESWrapperDlg.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/WireTap.h"

#include <gtest/gtest.h>

#include <future>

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

    // Keeps an answer back until it is released. The user learns meanwhile that there is none.
    void AnswerLate(const std::function<bool(const TrRow& request)>& isLate) {
        AnswerBy([=, this](const std::string& request) -> std::optional<std::string> {
            if (!isLate(TrRow(request))) return std::nullopt;
            asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
            release.get_future().wait_for(std::chrono::seconds(20));  // also when the test has failed
            return std::nullopt;
        });
    }
    void LetTimePass(const CESBaseDlgEx& window) {
        ASSERT_TRUE(Until([&] { return asker != nullptr; }));
        PostMessage(asker, WM_TIMER, 1, 0);  // the 30 seconds are over
        ASSERT_TRUE(Until([&] { return !window.HoldsInput(); }));
    }

    std::promise<void> release;
    std::atomic<HWND> asker = nullptr;
    std::optional<WireTap> tap;
    LoggedInUser user;
};
