#include "phonedlg/messaging/Deliveries.h"

#include "common/formatting.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

auto IsIn(const std::set<CString>& numbers) {
    return [&](const MessageRecipient& recipient) { return numbers.contains(PlainNumber(recipient.number)); };
}

int Count(const OutgoingMessage& message, const std::set<CString>& numbers) {
    return static_cast<int>(std::ranges::count_if(message.recipients, IsIn(numbers)));
}

CString WhatGoesOut(int arrived, int others) {
    if (arrived == 0) return CString::Formatted("%d 건의 문자를  ", others);
    return CString::Formatted("이미 받은 %d명을 제외하고 %d명에게 문자를 ", arrived, others);
}

CString WhoIsUnnamed(const OutgoingMessage& message) {
    const int unnamed = message.CountUnnamed();
    if (unnamed == 0) return "";
    return CString::Formatted("이름을 모르는 %d명에게는 {이름} 자리가 빈칸으로 발송됩니다.\n", unnamed);
}

}  // namespace

bool Deliveries::MaySend(const CWnd& window, OutgoingMessage& message) {
    const Numbers& known = m_known[message.Content()];
    const int arrived = Count(message, known.arrived);
    if (arrived == static_cast<int>(message.recipients.size())) {
        const CString onceMore = WhoIsUnnamed(message) + "수신자 모두 이미 받은 문자입니다.\n한 번 더 발송하시겠습니까?";
        return ShowMessage(1, onceMore, window.m_hWnd, "", MB_YESNO | MB_DEFBUTTON2) == IDYES;
    }

    const auto leaveOut = [&](const std::set<CString>& numbers) { std::erase_if(message.recipients, IsIn(numbers)); };
    leaveOut(known.arrived);
    const int uncertain = Count(message, known.uncertain), others = static_cast<int>(message.recipients.size()) - uncertain;
    CString question = WhoIsUnnamed(message);
    if (others == 0 || uncertain == 0) {
        question += WhatGoesOut(arrived, others + uncertain) + "발송하시겠습니까?";
        if (uncertain) question.AppendFormat("\n%d명은 같은 문자를 이미 받았을 수 있습니다.", uncertain);
        const UINT buttons = uncertain ? MB_YESNO | MB_DEFBUTTON2 : MB_YESNO;
        if (ShowMessage(1, question, window.m_hWnd, "", buttons) != IDYES) return false;
    } else {
        question += WhatGoesOut(arrived, others) + "발송합니다.\n";
        question.AppendFormat("이미 받았을 수 있는 %d명에게도 발송하시겠습니까?", uncertain);
        const int answer = ShowMessage(1, question, window.m_hWnd, "", MB_YESNOCANCEL | MB_DEFBUTTON2);
        if (answer != IDYES && answer != IDNO) return false;
        if (answer == IDNO) leaveOut(known.uncertain);
    }
    leaveOut(known.arrived);  // a late answer may have come while the question was open
    return !message.recipients.empty();
}

bool Deliveries::IsDoubtful(const OutgoingMessage& message) const {
    const auto known = m_known.find(message.Content());
    return message.CountUnnamed() > 0 || (known != m_known.end() && Count(message, known->second.uncertain) > 0);
}

void Deliveries::Renew(const OutgoingMessage& message) {
    Numbers& known = m_known[message.Content()];
    for (const MessageRecipient& recipient : message.recipients) known.arrived.erase(PlainNumber(recipient.number));
}

void Deliveries::Keep(const OutgoingMessage& message, const SendOutcome& outcome) {
    Numbers& known = m_known[message.Content()];
    for (const RecipientResult& result : outcome.results) {
        const CString number = PlainNumber(result.recipient.number);
        if (result.state == RecipientResult::Unanswered) known.uncertain.insert(number);
        if (result.state == RecipientResult::Answered || outcome.isLate) known.uncertain.erase(number);
        if (result.IsSent()) known.arrived.insert(number);
    }
}
