#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "main/screens/CallScreen.h"
#include "main/server/results.h"
#include "main/server/ServerDesk.h"
#include "main/server/ServerEvent.h"
#include "notices/Bulletin.h"
#include "phonedlg/Callbench.h"
#include "telephony/Lineport.h"
#include "transactions/events.h"

namespace {

bool IsOwnCall(const ServerEvent& event) {
    return event.IsFor(tr0901::userId);
}
bool IsOwnMessage(const ServerEvent& event) {
    return event.IsFor(tr0903::userId);
}

// A line of another company, the own one, or a colleague's that the user's lamps may show.
bool MayWatch(const ServerEvent& event) {
    const CString line = event.record.Text(tr0901::userId), user = GetMainID();
    if (std::atoll(event.record.Text(tr0901::companyId)) != std::atoll(GetCompanyID())) return true;
    return GetBLFUseFlag(user) ? IsBLFAllowNumber(user, line) != 0 : line == user;
}

bool MaySeeMessage(const ServerEvent& event) {
    return IsAllowNumber(event.record.UserId(), event.record.Text(tr0903::userId));
}

bool WantsToSeeMessage(const ServerEvent& event) {
    return GetLetterDelayTime(event.record.UserId()) != 0 && MaySeeMessage(event);
}

bool WantsCustomerCard(const ServerEvent& event) {
    return IsOwnCall(event) && event.record.Text(tr0901::phase) == "R" && GetClientAutoPopup(event.record.UserId());
}

void OpenCustomerCard(CESMainDlg&, const ServerEvent& event) {
    const bool isKnown = event.record.Number(tr0901::customerCount) > 0;
    const CString userId = event.record.Text(tr0901::userId);
    ShowAddUser(nullptr, userId, isKnown ? event.record.Text(tr0901::customerKey) : CString(),
                event.record.Text(tr0901::otherNumber));
}

bool WantsWebPage(const ServerEvent& event) {
    return IsOwnCall(event) && GetUseAutoPavlet(event.record.UserId());
}

void TellWebLink(CESMainDlg&, const ServerEvent& event) {
    _ESWebLinkInfo settings;
    GetWebLinkInfo(event.record.Text(tr0901::userId), settings);
    if (settings.state == "0") SendWebLink(settings, event.packet);
}

}  // namespace

const std::vector<EventListener>& EventListeners() {
    static const std::vector<EventListener> listeners = {
        {{trevent::call, trevent::otherCall},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellCall(event.record); },
         IsOwnCall},
        {{trevent::call, trevent::otherCall}, [](CESMainDlg&, const ServerEvent& event) { ShowAlertCalling(event.record); }},
        {{trevent::call, trevent::otherCall}, OpenCustomerCard, WantsCustomerCard},
        {{trevent::call, trevent::otherCall}, AskForResult, IsOwnCall},
        {{trevent::call, trevent::otherCall},
         [](CESMainDlg&, const ServerEvent& event) { ShowAutoPavletDlg(event.packet); },
         WantsWebPage},
        {{trevent::call, trevent::otherCall}, TellWebLink, IsOwnCall},
        {{trevent::call, trevent::otherCall},
         [](CESMainDlg&, const ServerEvent& event) { CheckAutoLetter(event.packet); },
         IsOwnCall},
        {{trevent::call, trevent::otherCall, trevent::otherLineChanged},
         [](CESMainDlg&, const ServerEvent& event) { CheckBLFList(event.record); },
         MayWatch},
        {{trevent::message},
         [](CESMainDlg& main, const ServerEvent& event) { main.Calls().TellMessage(event.record); },
         IsOwnMessage},
        {{trevent::message}, [](CESMainDlg&, const ServerEvent& event) { ShowMsgPopupDlg(event.packet); }, WantsToSeeMessage},
        {{trevent::reservedCall},
         [](CESMainDlg&, const ServerEvent& event) { ShowAlarmExeDlg(event.packet); },
         [](const ServerEvent& event) { return GetUseReservationCall(event.record.UserId()) != 0; }},
        {{trevent::message}, [](CESMainDlg&, const ServerEvent& event) { CheckMsgChat(event.packet); }, MaySeeMessage},
        {{trevent::notice}, [](CESMainDlg&, const ServerEvent& event) { ShowNoticePop(event.packet); }},
        {{trevent::loginElsewhere},
         [](CESMainDlg& main, const ServerEvent& event) { main.Server().GiveUpLine(event.record.UserId()); }},
    };
    return listeners;
}
