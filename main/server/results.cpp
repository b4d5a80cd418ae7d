#include "main/server/results.h"

#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/ServerEvent.h"
#include "transactions/counselling.h"
#include "transactions/events.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

namespace {

constexpr const char *whenItRings = "0", *whenAnswered = "1", *whenOver = "2";

RatedCall CallOf(CESMainDlg& main, const TrReply& event, bool isOutgoing, bool isMissed) {
    _ESUserInfo user;
    GetSubUserInfo(event.Text(tr0901::userId), user);
    const CString key = event.Text(tr0901::callKey), number = event.Text(tr0901::otherNumber), name = main.Calls().NameOf(key);
    return {.userKey = user.userKey.Text(),
            .callKey = key,
            .number = ShownNumber(number),
            .name = ShownName(name.IsEmpty() ? number : name),
            .kind = CString(isOutgoing ? "발신" : "수신") + (isMissed ? "부재" : ""),
            .begun = event.Text(tr0901::date) + event.Text(tr0901::time),
            .ended = event.Text(tr0901::endTime).Mid(8),
            .result = "",
            .type = ""};
}

}  // namespace

void AskForResult(CESMainDlg& main, const ServerEvent& event) {
    const CString& settings = GetResultQuestion(event.record.Text(tr0901::userId));
    if (settings.IsEmpty()) return;
    const TrRow wanted(settings.Text());
    const CString phase = event.record.Text(tr0901::phase), moment = wanted.Text(tr6919::setting::moment);
    const CString direction = wanted.Text(tr6919::setting::direction);
    const bool isOutgoing = event.record.Text(tr0901::dialled) == "1", isOver = phase == "O";
    const bool isMissed = isOver && event.record.Text(tr0901::beginTime).IsEmpty();
    const bool isUnused = wanted.Text(isMissed ? tr6919::setting::isUnusedForMissed : tr6919::setting::isUnused) == "1";

    RatedCall call = CallOf(main, event.record, isOutgoing, isMissed);
    if (isUnused) {
        call.type = wanted.Text(isMissed ? tr6919::setting::missedType : tr6919::setting::usualType);
        if (isOver) ShowResultPopup(0, isMissed ? KeepMissedWithoutAsking : KeepWithoutAsking, call);
        return;
    }
    const bool isMoment = moment == (phase == "R" ? whenItRings : phase == "L" ? whenAnswered : whenOver);
    const bool isDirection = direction == "2" || (direction == "1") != isOutgoing;
    const bool wasAskedBefore = isMissed && moment == whenItRings;
    if (isDirection && (isMoment || isMissed) && !wasAskedBefore)
        ShowResultPopup(std::clamp(wanted.Number(tr6919::setting::minutes), 1, 30), EndedCall, call);
}
