#include "phonedlg/webevents/PushDecision.h"

#include "common/days.h"
#include "common/formatting.h"
#include "common/sitesettings.h"
#include "store/numbers.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "web/WebAddress.h"

#include <cstdlib>

namespace {

using Phase = CallEvent::Phase;

bool IsWeekdayChosen(const _ESAutoPavletInfo& settings, const SYSTEMTIME& day) {
    const int mondayFirst = (day.wDayOfWeek + 6) % 7;
    return settings.weekdays.bytes[mondayFirst] != '0';
}

}  // namespace

PushedCall PushedCall::From(const CallEvent& event) {
    return {.phase = event.phase,
            .isOutgoing = event.isOutgoing,
            .isMissed = event.IsMissed(),
            .line = event.line,
            .number = event.number,
            .key = event.key,
            .begun = event.begun};
}

PushedCall PushedCall::FromDeskPhone(const CString& event) {
    std::vector<CString> parts;
    SplitString(event, "|", parts);
    parts.resize(3);
    const CString number = parts[2].Trim();
    const SYSTEMTIME now = GetLocalTime();
    return {.phase = parts[0] == "R"   ? Phase::Rings
                     : parts[0] == "O" ? Phase::Over
                                       : Phase::Talks,
            .isOutgoing = !(parts[1] == "INBOUND"),
            .line = GetCurrentID(),
            .number = number,
            .key = number,
            .begun = WriteDay(now) + CString::Formatted("%02d%02d%02d", now.wHour, now.wMinute, now.wSecond),
            .isOfDeskPhone = true};
}

bool IsMomentToPush(const _ESAutoPavletInfo& settings, const PushedCall& call) {
    if (settings.direction == ChosenCalls::Outgoing) return call.isOutgoing && (call.isOfDeskPhone || call.phase == Phase::Rings);
    if (settings.direction == ChosenCalls::Incoming && call.isOutgoing) return false;
    if (call.isOfDeskPhone)
        return settings.moment == CallMoment::Rings || (settings.direction == ChosenCalls::Incoming && call.phase == Phase::Rings);
    if (call.isMissed)
        return settings.missedCalls == MissedCalls::Told &&
               (settings.direction != ChosenCalls::Incoming || settings.moment == CallMoment::Over);
    return call.phase == (settings.moment == CallMoment::Rings      ? Phase::Rings
                          : settings.moment == CallMoment::Answered ? Phase::Talks
                                                                    : Phase::Over);
}

CString WhyNotPushed(const _ESAutoPavletInfo& settings, const PushedCall& call) {
    if (IsValidDenyPhoneNo(call.number)) return call.number + "_문자수신거부 고객입니다.";
    if (call.number.GetLength() != 11 || !IsMobileNumber(call.number)) return call.number + "_핸드폰 번호가 아닙니다.";
    const std::optional<SYSTEMTIME> day = ReadDay(call.begun.Left(8));
    if (!day) return "통화 시간이 없습니다.";
    if (!IsWeekdayChosen(settings, *day)) return "발송 설정된 요일이 아닙니다.";
    const CString time = call.begun.Mid(8, 4);
    const int minute = std::atoi(time);
    if (minute < std::atoi(settings.from.Text()) || minute > std::atoi(settings.to.Text()))
        return time + "발송 설정된 시간이 아닙니다.";
    return "";
}

CString PushLogText(const _ESAutoPavletInfo& settings, const CString& result) {
    const auto name = [](const auto& choice, std::initializer_list<const char*> names) {
        const auto index = static_cast<std::size_t>(std::atoi(choice.Text()));
        return index < names.size() ? names.begin()[index] : "";
    };
    return CString::Formatted("%10s|%4s|%10s|%10s|%s", name(settings.direction, {"발신", "수신", "발신+수신"}),
                              name(settings.moment, {"벨", "연결", "종료"}), name(settings.confirm, {"자동발송", "확인후발송"}),
                              name(settings.missedCalls, {"부재사용", "부재미사용"}), result.GetString());
}

CString PushAddress(const _ESAutoPavletInfo& settings, const PushedCall& call) {
    CString page = settings.url.Text().Trim();
    if (page.IsEmpty()) page = GetSiteSetting(SiteSetting::PushSender);
    WebAddress address(page);
    address.With("peer_num", call.number)
        .With("call_type", call.isOutgoing ? "out" : "in")
        .With("tel_number", PlainNumber(settings.lineNumber.Text()));
    return CString(address);
}
