#pragma once

#include "uibase/requests/PendingReply.h"

#include <deque>

struct CallMemo {
    CString callKey, text;
};

// A list carries only the beginning of a long memo. This fetches the whole ones, one after another:
//     .On(WM_SERVER_REPLY, 3028, &C::OnMemo)
//     void OnMemo(const TrReply& reply) {
//         if (const auto memo = m_memos.Take(reply)) ShowMemo(*memo);
//     }
class LongMemos {
public:
    explicit LongMemos(CESBaseDlgEx& window) : m_window(window), m_question(window, PendingReply::Input::Free) {}

    void Fetch(std::vector<CString> callKeys, bool ofThisMonth);  // in place of those before
    void Stop() { m_waiting.clear(), m_question.End(); }
    void FetchNext(const CString& callKey);  // before the others: the user waits for it

    // None: nobody wants it any more, or it was refused, which the user has read and which stops the others.
    std::optional<CallMemo> Take(const TrReply& reply);
    bool IsBusy() const { return m_question.IsWaiting(); }

private:
    void AskForFirst();

    CESBaseDlgEx& m_window;
    PendingReply m_question;
    std::deque<CString> m_waiting;  // the first is on its way
    bool m_ofThisMonth = true;
};
