#pragma once

#include "main/server/LoginRequest.h"
#include "transactions/BlockKeys.h"
#include "uibase/requests/QuietQuestion.h"

#include <deque>
#include <functional>

// Runs the login requests of all lines, one after the other.
class LoginLoad {
public:
    explicit LoginLoad(std::function<void()> loaded) : m_loaded(std::move(loaded)) {}

    void Begin(const std::vector<CString>& userIds);  // anew, whatever was still to come
    bool IsIncomplete() const { return !m_missing.empty(); }
    void ReadMissing();  // once more, while nothing else is read

private:
    struct Step {
        const LoginRequest* request;
        CString userId;
    };
    void AskNext();
    void Ask();
    void Take(const TrReply& reply);
    void MissAnswer();
    void Skip();

    std::function<void()> m_loaded;
    std::deque<Step> m_steps;
    std::deque<Step> m_missing;     // whose answer didn't come, or not whole
    std::vector<TrReply> m_blocks;  // of the first step
    BlockKeys m_keys;
    QuietQuestion m_question;
};
