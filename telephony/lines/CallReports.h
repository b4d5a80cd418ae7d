#pragma once

#include "uibase/requests/QuietQuestion.h"

#include <deque>

// What a line tells the operator's server of its calls. Each report waits until the server has taken the one before, however long
// the server is away.
class CallReports {
public:
    explicit CallReports(const CString& userId) : m_userId(userId) {}

    HWND Window() const { return m_question.m_hWnd; }  // for the answers
    void Add(const TrRequest& report);

private:
    void SendFirst();
    void OnAnswer(const TrReply* answer);

    const CString m_userId;
    std::deque<TrRequest> m_waiting;
    QuietQuestion m_question{5000};
};
