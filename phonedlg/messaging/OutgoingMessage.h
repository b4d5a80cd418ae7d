#pragma once

#include "phonedlg/messaging/messagetext.h"
#include "phonedlg/messaging/pictures.h"

#include <array>
#include <cstdint>

struct MessageRecipient {
    CString name, customerKey, number;
    std::array<CString, 9> details{};  // of the customer; the server fills them into the text

    CString GivenName() const;  // empty where a card only proposes his number
    bool IsNameless() const;    // and stays so: a known customer is looked up
};

struct OutgoingMessage {
    CString text;  // composed
    MessagePictures pictures{};
    std::vector<MessageRecipient> recipients{};
    CString sender{};        // a number
    CString reservedTime{};  // yyyymmddhhmmss; empty: now
    bool isAutomatic = false;

    CString TextFor(const MessageRecipient& recipient) const;  // as the server fills it in
    int CountUnnamed() const;                                  // whom the text would name, but can't
    CString Content() const;                                   // text and pictures, by which messages are told apart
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
