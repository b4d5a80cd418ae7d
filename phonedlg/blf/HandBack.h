#pragma once

#include "common/keys.h"
#include "store/records.h"
#include "uibase/requests/QuietQuestion.h"

#include <map>

// After a call was handed to a colleague: the message that its caller may get, with what the colleague adds to it.
class HandBack {
public:
    using Due =
        std::function<void(const CString& userId, const _ESBLFAutoLetterInfo& settled, const TrReply& call, const CString& text)>;
    explicit HandBack(Due due) : m_due(std::move(due)) {}

    void Keep(const TrReply& event);  // 0901 or 0999
    void Offer(const CString& userId, const CString& callKey, const _ESBLFList& colleague);

private:
    void Tell(const CString& userId, const TrReply& call, const CString& colleaguesText) const;

    Due m_due;
    std::map<CString, TrReply, KeyOrder> m_calls;  // of the user's lines, by their keys, while they go on
    QuietQuestion m_question;
};
