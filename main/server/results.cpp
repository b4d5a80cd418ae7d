#include "main/server/results.h"

#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/ServerEvent.h"
#include "transactions/CallEvent.h"
#include "transactions/counselling.h"
#include "uibase/dialog/LineOwner.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

namespace {

constexpr const char *whenItRings = "0", *whenAnswered = "1", *whenOver = "2";

RatedCall RatedCallOf(CESMainDlg& main, const TrReply& event, const CallEvent& call) {
    CString name = main.Calls().NameOf(call.key);
    if (name.IsEmpty()) name = OwnerOf(call.number, call.line).name;
    return {.userKey = UserWithId(call.line).userKey.Text(),
            .callKey = call.key,
            .number = ShownNumber(call.number),
            .name = ShownName(name.IsEmpty() ? call.number : name),
            .kind = CString(call.isOutgoing ? "발신" : "수신") + (call.IsMissed() ? "부재" : ""),
            .begun = call.begun,
            .ended = event.Text(tr0901::endTime).Mid(8),
            .result = "",
            .type = ""};
}

}  // namespace

void AskForResult(CESMainDlg& main, const ServerEvent& event) {
    const CallEvent call(event.record);
    const CString& settings = GetResultQuestion(call.line);
    if (settings.IsEmpty()) return;
    const TrRow wanted(settings.Text());
    const CString moment = wanted.Text(tr6919::setting::moment), direction = wanted.Text(tr6919::setting::direction);
    const bool isMissed = call.IsMissed();
    const bool isUnused = wanted.Text(isMissed ? tr6919::setting::isUnusedForMissed : tr6919::setting::isUnused) == "1";

    RatedCall rated = RatedCallOf(main, event.record, call);
    if (isUnused) {
        rated.type = wanted.Text(isMissed ? tr6919::setting::missedType : tr6919::setting::usualType);
        if (call.IsOver()) ShowResultPopup(0, isMissed ? KeepMissedWithoutAsking : KeepWithoutAsking, rated);
        return;
    }
    constexpr const char* moments[] = {whenItRings, whenAnswered, whenOver};
    const bool isMoment = moment == moments[static_cast<int>(call.phase)];
    const bool isDirection = direction == "2" || (direction == "1") != call.isOutgoing;
    const bool wasAskedBefore = isMissed && moment == whenItRings;
    if (isDirection && (isMoment || isMissed) && !wasAskedBefore)
        ShowResultPopup(std::clamp(wanted.Number(tr6919::setting::minutes), 1, 30), EndedCall, rated);
}
