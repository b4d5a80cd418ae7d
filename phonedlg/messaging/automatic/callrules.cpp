#include "phonedlg/messaging/automatic/callrules.h"

#include "common/days.h"
#include "common/formatting.h"
#include "store/numbers.h"
#include "store/recordcodes.h"
#include "transactions/CallEvent.h"

#include <cstdlib>

namespace {

bool IsMobile(const CString& number) {
    constexpr int digits = 11;
    return number.GetLength() == digits && IsMobileNumber(number);
}

bool GotOneLately(const TrReply& call, int days) {
    const std::optional<SYSTEMTIME> today = ReadDay(call.Text(tr0901::date)), last = ReadDay(call.Text(tr0901::lastMessage));
    return days > 0 && today && last && DaysBetween(*last, *today) < days;
}

}  // namespace

bool MayGetMessage(const TrReply& call, const CallRules& rules) {
    const CString number = PlainNumber(call.Text(tr0901::otherNumber)), time = call.Text(tr0901::time).Left(4);
    const std::optional<SYSTEMTIME> day = ReadDay(call.Text(tr0901::date));
    if (!IsMobile(number) || IsValidDenyPhoneNo(number) || !day || time.IsEmpty()) return false;
    const int weekday = (day->wDayOfWeek + 6) % 7;
    if (rules.weekdays.Mid(weekday, 1) != "1" || time < rules.from || rules.to < time) return false;
    return rules.dailyLimit <= 0 || call.Number(tr0901::messagesSent) < rules.dailyLimit;
}

bool MessagedCalls::Add(const TrReply& call) {
    const CallEvent told(call);
    return told.key.IsEmpty() || m_calls.Add(told.line + "/" + told.key);
}

bool IsMessageDue(const TrReply& call, const _ESAutoLetterInfo& settled) {
    const CallRules rules{settled.weekdays.Text(), settled.from.Text(), settled.to.Text(), std::atoi(settled.dailyLimit.Text())};
    if (settled.state != AutoMessages::InUse || !MayGetMessage(call, rules) ||
        GotOneLately(call, std::atoi(settled.repeatDays.Text())))
        return false;

    const CallEvent event(call);
    if (settled.direction == ChosenCalls::Outgoing) return event.isOutgoing && event.phase == CallEvent::Phase::Rings;
    if (settled.direction == ChosenCalls::Incoming && event.isOutgoing) return false;
    if (settled.moment == CallMoment::Rings) return event.phase == CallEvent::Phase::Rings;
    if (settled.moment == CallMoment::Answered) return event.phase == CallEvent::Phase::Talks;
    return event.IsMissed() ? settled.missedCalls == MissedCalls::Told : event.IsOver() && event.wasAnswered;
}
