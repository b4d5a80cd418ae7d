#include "commondlg/calls/LongMemos.h"

#include "transactions/calls.h"

LongMemos::LongMemos(CESBaseDlgEx& window)
    : m_rests(window, [this, &window](const CString& callKey) {
          _ESUserInfo user;
          GetUserInfo(user);
          TrRequest request(3028, tr3028::length, window.m_hWnd);
          request.From(user).Text(tr3028::callKey, callKey).Text(tr3028::olderRecords, m_ofThisMonth ? "0" : "1");
          return request;
      }) {}

void LongMemos::Fetch(const std::vector<CString>& callKeys, bool ofThisMonth) {
    m_ofThisMonth = ofThisMonth;
    m_rests.Fetch(callKeys);
}

std::optional<CallMemo> LongMemos::Take(const TrReply& reply) {
    const std::optional<CString> callKey = m_rests.Take(reply);
    if (!callKey) return {};
    return CallMemo{*callKey, reply.Text(tr3028::reply::memo)};
}
