#include "phonedlg/blf/HandBack.h"

#include "phonedlg/blf/lampcodes.h"
#include "phonedlg/messaging/automatic/callrules.h"
#include "store/Ledgerbase.h"
#include "transactions/automessages.h"
#include "transactions/events.h"

#include <cstdlib>

void HandBack::Keep(const TrReply& call) {
    m_calls.insert_or_assign(call.Text(tr0901::userId), call);
}

// The call is the one that the line has now: by the time of the answer it may have another.
void HandBack::Offer(const CString& userId, const _ESBLFList& colleague) {
    const auto call = m_calls.find(userId);
    if (call == m_calls.end() || !FindLampCode(call->second.Text(tr0901::state)).HasCall()) return;
    if (!colleague.sharedCompanyId.Text().IsEmpty()) return;
    TrRequest request(3045, tr3045::length, m_question.m_hWnd);
    request.Text(tr3045::mode, "1").Text(tr3045::companyId, GetCompanyID()).Text(tr3045::userKey, colleague.userKey.Text());
    request.Text(tr3045::always, "1");
    m_question.Ask(request, userId, [this, userId, handedOver = call->second](const TrReply* reply) {
        const CString text = reply ? reply->Text(tr3045::receiveText) : CString();
        if (!text.IsEmpty()) Tell(userId, handedOver, text);
    });
}

void HandBack::Tell(const CString& userId, const TrReply& call, const CString& colleaguesText) const {
    _ESAutoLetterInfo afterCalls;
    _ESBLFAutoLetterInfo settled;
    GetAutoLetterInfo(userId, afterCalls);
    GetBLFAutoLetterInfo(userId, settled);
    if (afterCalls.state != "1" || !GetBLFUseAutoLetter(userId) || settled.state == "0") return;
    const CallRules rules{settled.weekdays.Text(), settled.from.Text(), settled.to.Text(), std::atoi(settled.dailyLimit.Text())};
    if (!MayGetMessage(call, rules)) return;
    settled.customerNumber = call.Text(tr0901::otherNumber);
    m_due(userId, settled, call, settled.handBackText.Text() + "\r\n" + colleaguesText);
}
