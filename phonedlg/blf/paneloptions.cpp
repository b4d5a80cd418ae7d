#include "phonedlg/blf/paneloptions.h"

#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/TrReply.h"

#include <cstdlib>

TrRequest PanelOptionsReport(HWND replyTo) {
    const _ESUserInfo user = MainUser();
    TrRequest report = LampOptionsRequest(user, "2", "2", replyTo);
    const auto number = [](int value) { return CString::Formatted("%d", value); };
    report.Text(tr3039::label, "환경설정(공통)").Text(tr3039::style, "0");
    report.Text(tr3039::firstPage, number(GetBLFScreen())).Text(tr3039::clickAction, number(GetBLFClickAction()));
    report.Text(tr3039::onTop, number(GetBLFAlwaysOnTop())).Text(tr3039::position, GetBLFPosition());
    report.Text(tr3039::links, CString::Formatted("%d|%d|%d|%d|%d", GetPopupToBLF(), GetPopupToBLFAll(), GetClickPeltaToBLF(),
                                                  GetClickBLFToPelta(), GetClickToClose()));
    return report;
}

void KeepPanelOptions(const TrReply& reply) {
    if (reply.Failed() || reply.Text(tr3039::subject) != "2") return;
    const auto keep = [&](Field field, void (*set)(int)) {
        const CString value = reply.Text(field);
        if (!value.IsEmpty()) set(std::atoi(value));
    };
    keep(tr3039::firstPage, SetBLFScreen);
    keep(tr3039::clickAction, SetBLFClickAction);
    keep(tr3039::onTop, SetBLFAlwaysOnTop);
}
