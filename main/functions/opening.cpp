#include "main/functions/opening.h"

#include "commondlg/Formbench.h"
#include "main/CESMainDlg.h"
#include "phonedlg/Callbench.h"
#include "store/options/lamps.h"
#include "store/options/windows.h"
#include "store/users.h"
#include "telephony/Lineport.h"

#include <algorithm>

namespace {

// The line that the caller has called; the current one if that isn't the user's any more.
CString LineOf(const Caller& caller) {
    const std::vector<CString> lines = AllUserIds();
    return std::ranges::find(lines, caller.line) == lines.end() ? GetCurrentID() : caller.line;
}

CString LineThat(int (*does)(const char* userId)) {
    const std::vector<CString> users = AllUserIds();
    const auto line = std::ranges::find_if(users, [does](const CString& user) { return does(user) != 0; });
    return line == users.end() ? CString() : *line;
}

}  // namespace

void OpenCustomerCard(CESMainDlg& main, const Caller& caller) {
    ShowAddUser(&main, LineOf(caller), caller.customerKey, caller.number);
}

bool IsRung() {
    return !LineThat(ZlIsRung).IsEmpty();
}

bool IsCalling() {
    return !LineThat(ZlIsCalling).IsEmpty();
}

void Answer(CESMainDlg&, const Caller&) {
    ZlAnswer(LineThat(ZlIsRung));
}

// Ends the call in which the user talks, rather than one that rings or is on hold at another line.
void HangUp(CESMainDlg&, const Caller&) {
    using Phase = LineEvent::Phase;
    const std::vector<CString> lines = AllUserIds();
    for (const Phase phase : {Phase::Talks, Phase::Dials, Phase::Rings, Phase::Held}) {
        const auto line = std::ranges::find_if(lines, [phase](const CString& each) { return ZlCallAtHand(each).phase == phase; });
        if (line != lines.end()) return ZlHangUp(*line);
    }
}

void ShowCallsWith(CESMainDlg&, const Caller& caller) {
    constexpr int everything = 0, byNumber = 2;
    ShowCallRecordAllDlg(LineOf(caller), caller.number.IsEmpty() ? everything : byNumber, caller.number);
}

void CallBack(CESMainDlg&, LPARAM data) {
    const auto& request = *reinterpret_cast<const CallbackRequest*>(data);
    ShowCallbackDlg(CWnd::FromHandle(request.list), request.row);
}

void Call(CESMainDlg&, const Caller& caller) {
    CallDialInfo customer;
    customer.customerKey = caller.customerKey;
    customer.firstNumber = caller.number;
    ShowCallDlg(caller.number, &customer, 1);
}

void ResetPlaces(CESMainDlg& main, const Caller&) {
    main.Open();
    if (GetBLFUseFlag(GetMainID())) main.ShowLampPanel(true);
    ShowBLFPositionInit(true);
}

// In the window that the user likes better.
void WriteMessage(CESMainDlg&, const Caller& caller) {
    const auto show = GetUsePhoneChatMsg(GetMainID()) == 0 ? ShowPhoneChatMsg : ShowMsgDlg;
    show(caller.name, caller.number, caller.customerKey);
}

void WriteMessageTo(CESMainDlg& main, LPARAM data) {
    const auto& recipient = *reinterpret_cast<const _tagESTemplate*>(data);
    if (recipient.news == _tagESTemplate::pointsHaveChanged)
        GetMsgPoint();
    else
        WriteMessage(main,
                     {.name = recipient.first.Text(), .number = recipient.second.Text(), .customerKey = recipient.third.Text()});
}

void AnswerReservedCall(CESMainDlg&, LPARAM data) {
    const auto& request = *reinterpret_cast<const ReservedCallRequest*>(data);
    ShowAlarmDlg(request.customerName.Text(), request.number.Text(), request.memo.Text());
}

void AnswerMessage(CESMainDlg&, LPARAM row) {
    ShowMsgResendDlg(reinterpret_cast<const MessageResendRow*>(row), GetUsePhoneChatMsg(GetMainID()));
}
