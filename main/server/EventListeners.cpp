#include "common/formatting.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/ServerDesk.h"
#include "main/server/ServerEvent.h"
#include "telephony/Lineport.h"
#include "transactions/events.h"

namespace {

bool IsOwnCall(const ServerEvent& event) {
    return event.IsFor(tr0901::userId);
}
bool IsOwnMessage(const ServerEvent& event) {
    return event.IsFor(tr0903::userId);
}

bool WantsToSeeMessage(const ServerEvent& event) {
    const CString user = event.record.UserId();
    return GetLetterDelayTime(user) != 0 && IsAllowNumber(user, event.record.Text(tr0903::userId));
}

void ShowBalloon(CESMainDlg& main, const ServerEvent& message) {
    CString sender = message.record.Text(tr0903::sender);
    FormatPhoneNumber(sender);
    main.ShowBalloon("문자가 왔습니다", sender + "\n" + message.record.Text(tr0903::text));
}

}  // namespace

const std::vector<EventListener>& EventListeners() {
    static const std::vector<EventListener> listeners = {
        {{trevent::call, trevent::otherCall},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellCall(event.record); },
         IsOwnCall},
        {{trevent::call, trevent::otherCall}, [](CESMainDlg&, const ServerEvent& event) { ShowAlertCalling(event.record); }},
        {{trevent::message},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellMessage(event.record); },
         IsOwnMessage},
        {{trevent::message}, ShowBalloon, WantsToSeeMessage},
        {{trevent::loginElsewhere},
         [](CESMainDlg& main, const ServerEvent& event) { main.Server().GiveUpLine(event.record.UserId()); }},
    };
    return listeners;
}
