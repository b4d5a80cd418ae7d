#pragma once

#include "recordings/Tapedeck.h"
#include "uibase/requests/QuietQuestion.h"

#include <deque>
#include <memory>

// What a line tells the operator's server of its calls. Each report waits until the server has taken the one before, however long
// the server is away.
class CallReports {
public:
    explicit CallReports(const CString& userId) : m_userId(userId) {}

    HWND Window() const { return m_question.m_hWnd; }  // for the answers
    void Add(const TrRequest& report);
    void AddWithRecording(const TrRequest& report, const AnsweredCall& call);  // once the telecom's site has told its name

private:
    void SendFirst();
    void RepeatFirst();
    void OnAnswer(const TrReply* answer);

    const CString m_userId;
    std::deque<TrRequest> m_waiting;
    QuietQuestion m_question{5000};
    std::shared_ptr<CallReports> m_here{this, [](CallReports*) {}};  // as long as there are reports of this line
};
