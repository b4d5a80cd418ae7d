#pragma once

#include "uibase/requests/PendingReply.h"

#include <deque>

// A list carries only the beginning of some of its rows' long texts. This fetches the rest, one row after another:
//     .On(WM_SERVER_REPLY, 3019, &C::OnText)
//     void OnText(const TrReply& reply) {
//         if (const auto key = m_rests.Take(reply)) ShowText(*key, reply);
//     }
class RowRests {
public:
    using MakeRequest = std::function<TrRequest(const CString& key)>;
    RowRests(CESBaseDlgEx& window, MakeRequest request)
        : m_request(std::move(request)), m_question(window, PendingReply::Input::Free) {}

    void Fetch(const std::vector<CString>& keys);  // in place of those before
    void Stop() { m_waiting.clear(), m_question.End(); }
    void FetchNext(const CString& key);  // before the others: the user waits for it

    // Whose rest it is. None: nobody wants it any more, or it was refused, which the user has read and which stops the others.
    std::optional<CString> Take(const TrReply& reply);
    bool IsBusy() const { return m_question.IsWaiting(); }

private:
    void AskForFirst();

    MakeRequest m_request;
    PendingReply m_question;
    std::deque<CString> m_waiting;  // the first is on its way
};
