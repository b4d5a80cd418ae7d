#include "main/presence/Presence.h"

#include "platform/window/CWnd.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/TrRequest.h"

#include <algorithm>
#include <cstdlib>

namespace {

std::vector<AbsenceReason> ofCompany;
bool isTold = true;  // false: the server was away when the user chose
bool isAwayByItself = false;

bool Tell(const CString& status) {
    const _ESUserInfo user = MainUser();
    TrRequest report = LampOptionsRequest(user, "2", "1", nullptr);
    report.Text(tr3039::label, "사용자상태").Text(tr3039::style, "0").Text(tr3039::presence, status);
    return report.Send(GetMainID()) != 0;
}

}  // namespace

void SetAbsenceReasons(std::vector<AbsenceReason> reasons) {
    ofCompany = std::move(reasons);
    const bool canReturn = std::ranges::find(ofCompany, atWork, &AbsenceReason::number) != ofCompany.end();
    if (!ofCompany.empty() && !canReturn) ofCompany.insert(ofCompany.begin(), UsualAbsenceReasons().front());
}

const std::vector<AbsenceReason>& AbsenceReasons() {
    return ofCompany.empty() ? UsualAbsenceReasons() : ofCompany;
}

int Presence() {
    return std::max(GetBlfEmptyState(), atWork);
}

// A server that has been started anew doesn't know who is away: then it is told once more.
void TakePresence(const CString& status) {
    constexpr int justNow = 60;  // seconds
    const int reason = std::atoi(status.Mid(1, 2));
    const bool isAbsentThere = status.Left(1) == "1", isAbsentHere = Presence() != atWork;
    if (!isTold || (isAbsentHere && !isAbsentThere)) return ReportPresence(Presence());
    if (isAwayByItself && !isAbsentThere) Tell("10000");
    if (!isAbsentThere) return;
    if (reason > atWork && reason < away)
        SetBlfEmptyState(reason);
    else if (GetIdleSeconds() < justNow)
        ReportPresence(atWork);
}

void NoteWhetherAway(bool isAway) {
    isAwayByItself = isAway;
}

void ReportPresence(int number) {
    SetBlfEmptyState(number == atWork ? 0 : number);
    isTold = Tell(number == atWork ? CString("00000") : CString::Formatted("1%02d00", number));
}
