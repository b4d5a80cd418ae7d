#include "main/presence/Presence.h"

#include "store/Ledgerbase.h"
#include "transactions/busylamps.h"
#include "transactions/TrRequest.h"

namespace {

std::vector<AbsenceReason> ofCompany;

}  // namespace

void SetAbsenceReasons(std::vector<AbsenceReason> reasons) {
    ofCompany = std::move(reasons);
}

const std::vector<AbsenceReason>& AbsenceReasons() {
    return ofCompany.empty() ? UsualAbsenceReasons() : ofCompany;
}

void ReportPresence(int number) {
    SetBlfEmptyState(number == atWork ? 0 : number);
    _ESUserInfo user;
    GetMainUserInfo(user);
    TrRequest report = LampOptionsRequest(user, "2", "1", nullptr);
    report.Text(tr3039::label, "사용자상태").Text(tr3039::style, "0");
    report.Text(tr3039::presence, number == atWork ? CString("00000") : CString::Formatted("1%02d00", number));
    report.Send(GetMainID());
}
