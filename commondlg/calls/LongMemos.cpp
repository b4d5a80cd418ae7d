#include "commondlg/calls/LongMemos.h"

#include "common/days.h"
#include "store/users.h"
#include "transactions/calls.h"

TrRequest WholeMemoRequest(const CString& callKey, const CString& day, HWND replyTo) {
    const _ESUserInfo user = CurrentUser();
    TrRequest request(3028, tr3028::length, replyTo);
    return request.From(user).Text(tr3028::callKey, callKey).Text(tr3028::olderRecords, IsThisMonth(day) ? "0" : "1"), request;
}

LongMemos::LongMemos(CESBaseDlgEx& window)
    : m_rests(window, [this, &window](const CString& callKey) { return WholeMemoRequest(callKey, m_day, window.m_hWnd); }) {}

void LongMemos::Fetch(const std::vector<CString>& callKeys, const CString& day) {
    m_day = day;
    m_rests.Fetch(callKeys);
}

std::optional<CallMemo> LongMemos::Take(const TrReply& reply) {
    const std::optional<CString> callKey = m_rests.Take(reply);
    if (!callKey) return {};
    return CallMemo{*callKey, reply.Text(tr3028::reply::memo)};
}
