#pragma once

#include "main/server/LoginRequest.h"
#include "transactions/BlockKeys.h"

#include <deque>
#include <functional>

// Runs the login requests of all lines. The replies come to the given window, which hands them over.
class LoginLoad {
public:
    LoginLoad(CWnd& window, std::function<void()> loaded) : m_window(window), m_loaded(std::move(loaded)) {}

    void Begin(const std::vector<CString>& userIds);  // anew, whatever was still to come
    void Take(const TrReply& reply);                  // only the one that it waits for counts

private:
    struct Step {
        const LoginRequest* request;
        CString userId;
    };
    void AskNext();
    bool Ask();
    void End();

    CWnd& m_window;
    std::function<void()> m_loaded;
    std::deque<Step> m_steps;
    std::vector<TrReply> m_blocks;  // of the first step
    BlockKeys m_keys;
};
