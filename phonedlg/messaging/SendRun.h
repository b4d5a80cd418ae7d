#pragma once

#include "phonedlg/messaging/messagetext.h"
#include "phonedlg/messaging/pictures.h"
#include "uibase/requests/QuietQuestion.h"

#include <array>
#include <cstdint>
#include <optional>
#include <set>
#include <span>

struct MessageRecipient {
    CString name, customerKey, number;
    std::array<CString, 9> details{};  // of the customer; the server fills them into the text
};

struct OutgoingMessage {
    CString text;  // composed
    MessagePictures pictures{};
    std::vector<MessageRecipient> recipients;
    CString sender;          // a number
    CString reservedTime{};  // yyyymmddhhmmss; empty: now
    bool isAutomatic = false;

    CString TextFor(const MessageRecipient& recipient) const;  // as the server fills it in
};

// What became of one recipient.
struct RecipientResult {
    enum State { NotSent, NoNumber, Repeated, LeftOut, Unanswered, Answered };

    MessageRecipient recipient;
    State state = NotSent;
    CString code{};  // the server's, when it answered
    MessageKind kind = MessageKind::Sms;

    bool IsSent() const { return state == Answered && Code() == 0; }
    bool IsRefused() const { return state == Answered && Code() == 8998; }
    // Sure to have got nothing, though he would take it.
    bool MayBeTriedAgain() const { return state == NotSent || (state == Answered && !IsSent() && !IsRefused()); }
    CString Text(const char* sent = "정상 처리") const;

private:
    int Code() const;
};

// What became of a message when its run is over.
struct SendOutcome {
    enum End { Complete, Stopped, SenderNotRegistered, Refused, NoAnswer };

    End end = Complete;
    CString error{};                         // why it ended early
    std::vector<RecipientResult> results{};  // one for each recipient, in their order
    std::array<std::int64_t, 3> points{};    // hundredths, for SMS, LMS and MMS
    bool isLate = false;                     // an answer that nobody waited for any more: results are those whom it concerns
};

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

    // Asks whether to send it, and says who may have got it before. Who proves to have got it while the question is open is left
    // out.
    bool MaySend(const CWnd& window, OutgoingMessage& message);
    CString Question(const OutgoingMessage& message) const;
    bool MayHaveArrived(const OutgoingMessage& message) const { return CountUncertain(message) > 0; }

private:
    int CountUncertain(const OutgoingMessage& message) const;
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
    void KeepUncertain(const SendOutcome& outcome);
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
    std::size_t m_complete = 0;         // of them, who have what the text says of its recipient
    std::size_t m_done = 0, m_asked = 0;
    bool m_isOnItsWay = false, m_isStopped = false;
    SendOutcome m_outcome;
    Listener m_listener, m_lateListener;
    Progress m_progress;
    std::set<CString> m_leftOut;                   // numbers, without dashes
    std::set<CString> m_uncertain, m_arrivedLate;  // numbers, each with the text
};
