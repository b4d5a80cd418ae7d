#include "main/server/results.h"

#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/ServerEvent.h"
#include "store/options/alerts.h"
#include "store/users.h"
#include "transactions/CallEvent.h"
#include "transactions/counselling.h"
#include "uibase/dialog/shown.h"

#include <algorithm>
#include <optional>

namespace {

namespace setting = tr6919::setting;

RatedCall RatedCallOf(CESMainDlg& main, const TrReply& event, const CallEvent& call) {
    const CString name = main.Calls().NameOf(call.key);
    return {.userKey = UserWithId(call.line).userKey.Text(),
            .callKey = call.key,
            .number = ShownNumber(call.number),
            .name = ShownName(name.IsEmpty() ? call.number : name),
            .kind = CString(call.isOutgoing ? "발신" : "수신") + (call.IsMissed() ? "부재" : ""),
            .begun = call.begun,
            .ended = event.Moment(tr0901::endTime).Mid(8),
            .result = "",
            .type = ""};
}

enum class Wish { Question, UsualResult };

// The user's settings for results, if they want such a call to be handled in this way.
std::optional<TrRow> SettingsFor(const CallEvent& call, Wish wish) {
    const CString& settings = GetResultQuestion(call.line);
    if (settings.IsEmpty()) return {};
    const TrRow wanted(settings.Text());
    const bool isUnasked = wanted.Meaning(call.IsMissed() ? setting::questionForMissed : setting::question) == Usage::Off;
    return isUnasked == (wish == Wish::UsualResult) ? std::optional(wanted) : std::nullopt;
}

}  // namespace

void AskForResult(CESMainDlg& main, const ServerEvent& event) {
    const CallEvent call(event.record);
    const std::optional<TrRow> wanted = SettingsFor(call, Wish::Question);
    if (!wanted) return;
    const CallMoment moment = wanted->Meaning(setting::moment);
    const ChosenCalls chosen = wanted->Meaning(setting::direction);
    constexpr CallMoment moments[] = {CallMoment::Rings, CallMoment::Answered, CallMoment::Over};
    const bool isMoment = moment == moments[static_cast<int>(call.phase)];
    const bool isDirection = chosen == ChosenCalls::All || (chosen == ChosenCalls::Incoming) != call.isOutgoing;
    const bool wasAskedBefore = call.IsMissed() && moment == CallMoment::Rings;
    if (!isDirection || !(isMoment || call.IsMissed()) || wasAskedBefore) return;
    ShowResultPopup(std::clamp(wanted->Number(setting::minutes), 1, 30), EndedCall, RatedCallOf(main, event.record, call));
}

void KeepUsualResult(CESMainDlg& main, const ServerEvent& event) {
    const CallEvent call(event.record);
    const std::optional<TrRow> wanted = SettingsFor(call, Wish::UsualResult);
    if (!wanted || !call.IsOver()) return;
    RatedCall rated = RatedCallOf(main, event.record, call);
    rated.type = wanted->Text(call.IsMissed() ? setting::missedType : setting::usualType);
    ShowResultPopup(0, call.IsMissed() ? KeepMissedWithoutAsking : KeepWithoutAsking, rated);
}
