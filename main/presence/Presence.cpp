#include "main/presence/Presence.h"

#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"
#include "transactions/busylamps.h"
#include "transactions/TrRequest.h"

#include <algorithm>
#include <cstdlib>

namespace {

std::vector<AbsenceReason> ofCompany;
bool isTold = true;  // else the server was away when the user chose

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

void TakePresence(const CString& status) {
    constexpr int justNow = 60;  // seconds
    const int reason = std::atoi(status.Mid(1, 2));
    if (!isTold) return ReportPresence(Presence());
    if (status.Left(1) != "1") return;
    if (reason > atWork && reason < away)
        SetBlfEmptyState(reason);
    else if (GetIdleSeconds() < justNow)
        ReportPresence(atWork);
}

void ReportPresence(int number) {
    SetBlfEmptyState(number == atWork ? 0 : number);
    _ESUserInfo user;
    GetMainUserInfo(user);
    TrRequest report = LampOptionsRequest(user, "2", "1", nullptr);
    report.Text(tr3039::label, "사용자상태").Text(tr3039::style, "0");
    report.Text(tr3039::presence, number == atWork ? CString("00000") : CString::Formatted("1%02d00", number));
    isTold = report.Send(GetMainID()) != 0;
}
