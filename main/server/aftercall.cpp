#include "main/server/aftercall.h"

#include "common/days.h"
#include "common/formatting.h"
#include "serverlink/record.h"
#include "store/Ledgerbase.h"
#include "transactions/events.h"

#include <cstdlib>

namespace {

// As the settings number them: the calls that are wanted, and what a call is.
enum WantedCalls { OutgoingCalls, IncomingCalls, AllCalls };
enum State { Rings, Connected, Over };

template <std::size_t width>
int Value(const FixedText<width>& field) {
    return std::atoi(field.Text());
}

// A ringing call is a new one, and only then is its direction told.
void Follow(const TrReply& event, _ESAutoLetterInfo& message) {
    const CString phase = event.Text(tr0901::phase);
    const bool isIncomingRing = event.Code() == trevent::call, rings = isIncomingRing || phase == "R";
    if (rings) {
        message.callDirection = isIncomingRing ? "0" : "1";
        message.customerKey = event.Number(tr0901::customerCount) > 0 ? event.Text(tr0901::customerKey) : CString();
    }
    message.callState = rings ? "0" : phase == "L" ? "1" : "2";
    message.customerNumber = event.Text(tr0901::otherNumber);
    if (message.ownerNumber == "") message.ownerNumber = event.Text(tr0901::userId);
}

bool TakesMessages(const TrReply& event) {
    const CString number = event.Text(tr0901::otherNumber);
    if (event.Text(tr0901::refusesMessages) == "1") InsertDenyPhoneNo(number);
    constexpr int digits = 11;
    return number.GetLength() == digits && IsMobileNumber(number) && !IsValidDenyPhoneNo(number);
}

bool IsWithinHours(const TrReply& event, const _ESAutoLetterInfo& message) {
    const std::optional<SYSTEMTIME> day = ReadDay(event.Text(tr0901::date));
    const CString time = event.Text(tr0901::time);
    if (!day || time.IsEmpty()) return false;
    const int fromMonday = (day->wDayOfWeek + 6) % 7, now = std::atoi(time.Left(4));
    return message.weekdays.bytes[fromMonday] == '1' && now >= Value(message.from) && now <= Value(message.to);
}

bool IsWithinLimits(const TrReply& event, const _ESAutoLetterInfo& message) {
    const int days = Value(message.repeatDays), most = Value(message.dailyLimit);
    const std::optional<SYSTEMTIME> last = ReadDay(event.Text(tr0901::lastMessageDate)), today = ReadDay(event.Text(tr0901::date));
    if (days > 0 && last && today && DaysBetween(*last, *today) + 1 <= days) return false;
    return most <= 0 || event.Number(tr0901::messagesSent) < most;
}

// An outgoing call has no moments when only those are wanted.
bool IsMoment(const _ESAutoLetterInfo& message, int stateBefore) {
    const bool isOutgoing = message.callDirection == "1";
    const int wanted = Value(message.direction), state = Value(message.callState);
    if (wanted == OutgoingCalls) return isOutgoing && state == Rings;
    if (wanted == IncomingCalls && isOutgoing) return false;
    if (state != Value(message.moment)) return false;
    return state != Over || stateBefore == Connected || message.missedCalls == "0";
}

}  // namespace

std::optional<_ESAutoLetterInfo> MessageDueFor(const TrReply& event) {
    const CString userId = event.UserId();
    _ESAutoLetterInfo message;
    GetAutoLetterInfo(userId, message);
    if (!(message.state == "1")) return {};
    const int stateBefore = Value(message.callState);
    Follow(event, message);
    SetAutoLetterInfo(userId, message);
    if (!TakesMessages(event) || !IsWithinHours(event, message) || !IsWithinLimits(event, message)) return {};
    if (!IsMoment(message, stateBefore)) return {};
    _ESAutoLetterInfo sent = message;
    message.customerKey = "";
    SetAutoLetterInfo(userId, message);
    return sent;
}
