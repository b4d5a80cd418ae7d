#pragma once

#include "transactions/TrReply.h"

#include <deque>
#include <optional>

// What the server has told of calls. Its later events may leave open who called whom, and whether it was answered: Completed fills
// that in for CallEvent.
class HeardCalls {
public:
    // Whom the user wanted to call: several customers may have one number. Empty: nobody in particular.
    using CalledCustomer = CString (*)(const CString& line, const CString& callKey, const CString& number);
    explicit HeardCalls(CalledCustomer calledCustomer = nullptr) : m_calledCustomer(calledCustomer) {}

    std::string Completed(const TrReply& event);  // the whole record; other events stay as they are

private:
    struct Call {
        CString line, key;
        std::optional<bool> isOutgoing{};
        bool isCertain = false;  // the line's own connection has said it
        CString answeredAt{};    // yyyymmddhhmmss
        CString customerKey{};   // whom the user wanted to call
    };

    Call& Find(const TrReply& event);
    static void LearnDirection(Call& call, const TrReply& event, const CString& phase);

    CalledCustomer m_calledCustomer;
    std::deque<Call> m_calls;  // the last ones
};
