#pragma once

#include "tests/support/LoggedInUser.h"
#include "tests/support/WireTap.h"
#include "uibase/dialog/CESBaseDlgEx.h"

#include <gtest/gtest.h>

#include <future>

// Keeps the answer to a user's request back, and so all that follow it, until it is released.
class LateAnswer {
public:
    LateAnswer(LoggedInUser& user, const std::function<bool(const TrRow& request)>& isLate)
        : m_tap(user.server, [=, this](const std::string& request) -> std::optional<std::string> {
              if (m_asker || !isLate(TrRow(request))) return std::nullopt;
              m_asker = reinterpret_cast<HWND>(TrRow(request).LongNumber(trheader::replyTo));
              m_release.get_future().wait();
              return std::nullopt;
          }) {
        user.Connect(m_tap.Port());
    }
    ~LateAnswer() { Release(); }
    LateAnswer(const LateAnswer&) = delete;
    LateAnswer& operator=(const LateAnswer&) = delete;

    // The user reads that there is none.
    void LetTimePass(const CESBaseDlgEx& window) {
        ASSERT_TRUE(Until([&] { return m_asker != nullptr; }));
        PostMessage(m_asker, WM_TIMER, 1, 0);  // the 30 seconds are over
        ASSERT_TRUE(Until([&] { return !window.HoldsInput(); }));
    }
    void Release() {
        if (!std::exchange(m_isReleased, true)) m_release.set_value();
    }

private:
    std::atomic<HWND> m_asker = nullptr;
    std::promise<void> m_release;
    bool m_isReleased = false;
    WireTap m_tap;
};
