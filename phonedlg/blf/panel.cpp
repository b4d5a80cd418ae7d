#include "phonedlg/blf/panel.h"

#include "phonedlg/blf/CESBLFMain.h"
#include "phonedlg/Callbench.h"
#include "phonedlg/messaging/automatic/sending.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/CallEvent.h"
#include "uibase/dialog/mainwindow.h"

namespace {

std::unique_ptr<CESBLFMain> panel;

bool BringsPanelForward(const TrReply& event) {
    const CallEvent call(event);
    if (call.phase != CallEvent::Phase::Rings || event.Moment(tr0901::ringTime).IsEmpty()) return false;
    const bool isOwn = call.line == event.UserId();
    return GetPopupToBLFAll() == 1 || (isOwn && GetPopupToBLF() == 1);
}

// The main window shows the panel, since it keeps whether the panel is shown.
void AskForPanel() {
    constexpr WPARAM show = 1;
    if (CWnd* main = GetMainFrame()) main->PostMessage(WM_BLF_PANEL, show);
}

}  // namespace

void ShowBLFMain(bool isShown) {
    if (!panel) {
        if (!isShown) return;
        panel = std::make_unique<CESBLFMain>(static_cast<PanelShape>(GetBLFBarFlag(GetMainID())));
        panel->OnHandBackMessage(
            [](const CString& userId, const _ESBLFAutoLetterInfo& settled, const TrReply& call, const CString& text) {
                SendDueMessage(DueAfterHandBack(userId, settled, call.Text(tr0901::date), CallEvent(call).customerKey, text));
            });
        return panel->Open();
    }
    panel->ShowWindow(isShown ? SW_SHOWNOACTIVATE : SW_HIDE);
    if (!isShown) return;
    panel->Raise();
    panel->Refresh();
}

void RefreshBLFMain() {
    if (panel) panel->Refresh();
}

void ShowBLFPositionInit(bool reset) {
    if (CWnd* main = GetMainFrame(); main && reset) main->CenterWindow();
    if (panel) reset ? panel->Dock() : panel->ForgetPlace();
}

void MoveBLFDlg() {
    if (panel) panel->FollowMainWindow();
}

void CheckBLFList(const TrReply& event) {
    const bool isShown = panel && panel->IsWindowVisible();
    if (BringsPanelForward(event)) isShown ? panel->Raise() : AskForPanel();
    if (panel) panel->Take(event);
}

void ShowLampPanelOptions() {
    if (panel) panel->ShowOptions();
}

CRect PlaceOfLampPanel() {
    return panel && panel->IsWindowVisible() ? CRect(panel->GetWindowRect()) : CRect();
}

void DestroyLampPanel() {
    panel.reset();
}
