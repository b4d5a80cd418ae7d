#pragma once

#include "phonedlg/messaging/Deliveries.h"
#include "store/records.h"
#include "uibase/requests/QuietQuestion.h"

#include <optional>
#include <set>
#include <span>

// Sends a message to all its recipients, a dozen at a time. It keeps what it was given, whatever the window does meanwhile, and
// sends one message at a time. Nobody gets it twice. A run that is destroyed sends no more. An answer that comes after the wait is
// told as a further outcome.
class SendRun {
public:
    using Progress = std::function<void(int asked, int all)>;
    using Listener = std::function<void(const SendOutcome& outcome)>;

    explicit SendRun(const _ESUserInfo& user, UINT longestWait = 30'000)
        : m_user(user), m_longestWait(longestWait), m_question(longestWait) {}

    bool Start(OutgoingMessage message, Listener listener, Progress progress = {});  // false: one is on its way
    void Stop() { m_isStopped = true; }                                              // after the dozen that is on its way
    void LeaveOut(const CString& number) { m_leftOut.insert(number); }               // unless it is on its way to him
    bool IsRunning() const { return m_listener != nullptr; }

    bool MaySend(const CWnd& window, OutgoingMessage& message) { return m_deliveries.MaySend(window, message); }
    void Renew(const OutgoingMessage& message) { m_deliveries.Renew(message); }
    bool IsDoubtful(const OutgoingMessage& message) const { return m_deliveries.IsDoubtful(message); }

private:
    void SortOut();
    bool IsComplete(const MessageRecipient& recipient) const;
    void CompleteNext();
    void TakeDetails(const TrReply& customer);
    void TakeOutRemoved();
    void GoOn();
    void SendBatch();
    TrRequest Request() const;
    void OnReply(const TrReply* reply);
    void OnLateReply(const TrReply& reply);
    std::span<const std::size_t> Asked() const { return std::span(m_places).subspan(m_done, m_asked - m_done); }
    void TakeResults(const TrReply& reply);
    void Finish(SendOutcome::End end, const CString& error = "");
    void KeepSender() const;

    const _ESUserInfo m_user;
    const UINT m_longestWait;
    QuietQuestion m_question;
    std::optional<QuietQuestion> m_lookup;  // one for each run, so that late answers to a former one are lost
    OutgoingMessage m_message;
    std::vector<std::size_t> m_places;  // of those who can get it, among the recipients
    std::size_t m_complete = 0;         // of them, whose name and details are known
    std::size_t m_done = 0, m_asked = 0;
    bool m_isOnItsWay = false, m_isStopped = false;
    SendOutcome m_outcome;
    Listener m_listener, m_lateListener;
    Progress m_progress;
    std::set<CString> m_leftOut;  // numbers, without dashes
    Deliveries m_deliveries;
};
