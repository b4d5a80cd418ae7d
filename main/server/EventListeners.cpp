#include "common/keys.h"
#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/results.h"
#include "main/server/ServerDesk.h"
#include "main/server/ServerEvent.h"
#include "notices/Bulletin.h"
#include "phonedlg/Callbench.h"
#include "store/automatic.h"
#include "store/numbers.h"
#include "store/options/alerts.h"
#include "store/options/lamps.h"
#include "store/options/services.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/CallEvent.h"
#include "uibase/dialog/LineOwner.h"

namespace {

bool IsOwnCall(const ServerEvent& event) {
    return event.IsFor(tr0901::userId);
}

// A call at an own line, unless a colleague has picked it up.
bool IsUsersAffair(const ServerEvent& event) {
    return IsOwnCall(event) && !CallEvent(event.record).wasTaken;
}

bool IsOwnMessage(const ServerEvent& event) {
    return event.IsFor(tr0903::userId);
}

// Events of another company's line, of an own one, or of a colleague's that the user's lamps may show.
bool MayWatch(const ServerEvent& event) {
    const CString line = event.record.Text(tr0901::userId), user = GetMainID();
    const bool isOfPartner = !SameKey(event.record.Text(tr0901::companyId), GetCompanyID());
    return isOfPartner || IsOwnCall(event) || (GetBLFUseFlag(user) && IsBLFAllowNumber(user, line));
}

bool MaySeeMessage(const ServerEvent& event) {
    return IsAllowNumber(event.record.UserId(), event.record.Text(tr0903::userId));
}

bool WantsToSeeMessage(const ServerEvent& event) {
    return GetLetterDelayTime(event.record.UserId()) != 0 && MaySeeMessage(event);
}

// A colleague is no customer, unless he has been registered as one.
bool WantsCustomerCard(const ServerEvent& event) {
    const CallEvent call(event.record);
    const bool isColleague = call.customerKey.IsEmpty() && OwnerOf(call.number, call.line).IsKnown();
    return IsOwnCall(event) && !call.IsOver() && !call.number.IsEmpty() && !isColleague &&
           GetClientAutoPopup(event.record.UserId());
}

// The card stays behind a window from which the user has called and where he goes on.
void OpenCustomerCard(CESMainDlg&, const ServerEvent& event) {
    const CallEvent call(event.record);
    const bool hasWindow = call.isOutgoing && !ZlFindCall(call.line, call.key, call.number).customerPopup;
    if (hasWindow && call.phase == CallEvent::Phase::Rings) ShowCardBehind(call.line, call.customerKey, call.number);
    if (hasWindow) return;
    if (call.phase == CallEvent::Phase::Rings)
        ShowAddUser(nullptr, call.line, call.customerKey, call.number);
    else
        ShowCardOfAnswered(call.line, call.customerKey, call.number);
}

bool WantsWebPage(const ServerEvent& event) {
    return IsUsersAffair(event) && GetUseAutoPavlet(event.record.UserId());
}

void TellWebLink(CESMainDlg&, const ServerEvent& event) {
    _ESWebLinkInfo settings;
    GetWebLinkInfo(event.record.Text(tr0901::userId), settings);
    if (settings.state == Usage::InUse) SendWebLink(settings, event.packet);
}

}  // namespace

const std::vector<EventListener>& EventListeners() {
    using enum EventListener::Hears;
    static const std::vector<EventListener> listeners = {
        {Everything,
         {trevent::call, trevent::otherCall},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellCall(event.record); },
         IsOwnCall},
        {OfCallsAtHand,
         {trevent::call, trevent::otherCall},
         [](CESMainDlg&, const ServerEvent& event) { ShowAlertCalling(event.record); }},
        {OfCallsAtHand, {trevent::call, trevent::otherCall}, OpenCustomerCard, WantsCustomerCard},
        {OfCallsAtHand, {trevent::call, trevent::otherCall}, AskForResult, IsUsersAffair},
        {EachOnce, {trevent::call, trevent::otherCall}, KeepUsualResult, IsUsersAffair},
        {EachOnce,
         {trevent::call, trevent::otherCall},
         [](CESMainDlg&, const ServerEvent& event) { ShowAutoPavletDlg(event.packet); },
         WantsWebPage},
        {EachAsTold, {trevent::call, trevent::otherCall}, TellWebLink, IsOwnCall},
        {EachOnce,
         {trevent::call, trevent::otherCall},
         [](CESMainDlg&, const ServerEvent& event) { CheckAutoLetter(event.packet); },
         IsUsersAffair},
        {Everything,
         {trevent::call, trevent::otherCall, trevent::otherLineChanged},
         [](CESMainDlg&, const ServerEvent& event) { CheckBLFList(event.record); },
         MayWatch},
        {EachOnce,
         {trevent::message},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellMessage(event.record); },
         IsOwnMessage},
        {EachOnce,
         {trevent::message},
         [](CESMainDlg&, const ServerEvent& event) { ShowMsgPopupDlg(event.packet); },
         WantsToSeeMessage},
        {EachOnce,
         {trevent::reservedCall},
         [](CESMainDlg&, const ServerEvent& event) { ShowAlarmExeDlg(event.packet); },
         [](const ServerEvent& event) { return GetUseReservationCall(event.record.UserId()) != 0; }},
        {EachOnce, {trevent::message}, [](CESMainDlg&, const ServerEvent& event) { CheckMsgChat(event.packet); }, MaySeeMessage},
        {EachOnce, {trevent::notice}, [](CESMainDlg&, const ServerEvent& event) { ShowNoticePop(event.packet); }},
        {Everything,
         {trevent::loginElsewhere},
         [](CESMainDlg& main, const ServerEvent& event) { main.Server().GiveUpLine(event.record.UserId()); }},
    };
    return listeners;
}
