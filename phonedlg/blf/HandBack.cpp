/*
 * Remembers the calls that go on and, when one is handed to a colleague, prepares a text for its
 * caller. Keep follows the events, Offer asks the server for the colleague's text, and Tell checks
 * the user's settings before it passes the message to m_due. Offer finds a call only between
 * Keep's first event for it and the one that ends it.
 */
#include "phonedlg/blf/HandBack.h"

#include "phonedlg/messaging/automatic/callrules.h"
#include "store/automatic.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "transactions/automessages.h"
#include "transactions/CallEvent.h"
#include "transactions/events.h"

#include <cstdlib>

// The user's other lines hear of the call, too, but not always with whom it is.
void HandBack::Keep(const TrReply& event) {
    const CallEvent call(event);
    if (event.UserId() != call.line) return;
    // A later event of the same call replaces the earlier one, so Offer works with the latest.
    if (call.IsOver())
        m_calls.erase(call.key);
    else
        m_calls.insert_or_assign(call.key, event);
}

void HandBack::Offer(const CString& userId, const CString& callKey, const _ESBLFList& colleague) {
    const auto call = m_calls.find(callKey);
    if (call == m_calls.end() || !colleague.sharedCompanyId.Text().IsEmpty()) return;
    TrRequest request(3045, tr3045::length, m_question.m_hWnd);
    request.Text(tr3045::mode, "1").Text(tr3045::companyId, GetCompanyID()).Text(tr3045::userKey, colleague.userKey.Text());
    request.Text(tr3045::always, "1");
    // The closure holds its own TrReply, because the call may end and leave m_calls before the
    // answer comes.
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
    // Three settings must agree: messages after calls are in use, the panel's own switch is on,
    // and the hand-back message isn't off.
    if (afterCalls.state != AutoMessages::InUse || !GetBLFUseAutoLetter(userId) || settled.state == AutoMessages::Off) return;
    const CallRules rules{settled.weekdays.Text(), settled.from.Text(), settled.to.Text(), std::atoi(settled.dailyLimit.Text())};
    if (!MayGetMessage(call, rules)) return;
    settled.customerNumber = call.Text(tr0901::otherNumber);
    m_due(userId, settled, call, settled.handBackText.Text() + "\r\n" + colleaguesText);
}
