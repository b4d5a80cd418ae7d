#include "telephony/lines/CallReports.h"

#include "transactions/calls.h"

namespace {

constexpr TimerId retryTimer = 2;
constexpr UINT retryEvery = 1000;

}  // namespace

void CallReports::Add(const TrRequest& report) {
    m_waiting.push_back(report);
    if (m_waiting.size() == 1) SendFirst();
}

void CallReports::AddWithRecording(const TrRequest& report, const AnsweredCall& call) {
    NameRecording(m_userId, call, [report, here = std::weak_ptr(m_here)](const CString& path) {
        const std::shared_ptr<CallReports> reports = here.lock();
        if (!reports) return;
        TrRequest named = report;
        if (!path.IsEmpty()) named.Text(tr1000::recording, path);
        reports->Add(named);
    });
}

void CallReports::SendFirst() {
    m_question.Change(m_waiting.front(), m_userId, [this](const TrReply* answer) { OnAnswer(answer); });
}

void CallReports::RepeatFirst() {
    m_question.KillTimer(retryTimer);
    m_question.ChangeAgain(m_waiting.front(), m_userId, [this](const TrReply* answer) { OnAnswer(answer); });
}

void CallReports::OnAnswer(const TrReply* answer) {
    if (!answer) {
        m_question.SetTimer(retryTimer, retryEvery, [this](HWND, TimerId) { RepeatFirst(); });
        return;
    }
    m_question.KillTimer(retryTimer);
    m_waiting.pop_front();
    if (!m_waiting.empty()) SendFirst();
}
