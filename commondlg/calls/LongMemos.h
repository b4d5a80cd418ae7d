#pragma once

#include "uibase/requests/RowRests.h"

struct CallMemo {
    CString callKey, text;
};

// The whole memos of calls, of which a list carries only the beginnings:
//     .On(WM_SERVER_REPLY, 3028, &C::OnMemo)
//     void OnMemo(const TrReply& reply) {
//         if (const auto memo = m_memos.Take(reply)) ShowMemo(*memo);
//     }
class LongMemos {
public:
    explicit LongMemos(CESBaseDlgEx& window);

    void Fetch(const std::vector<CString>& callKeys, const CString& day);  // of calls in its month; in place of those before
    void Stop() { m_rests.Stop(); }
    void FetchNext(const CString& callKey) { m_rests.FetchNext(callKey); }  // before the others: the user waits for it

    // None: nobody wants it any more, or it was refused, which the user has read and which stops the others.
    std::optional<CallMemo> Take(const TrReply& reply);
    bool IsBusy() const { return m_rests.IsBusy(); }

private:
    CString m_day;
    RowRests m_rests;
};

TrRequest WholeMemoRequest(const CString& callKey, const CString& day, HWND replyTo);
