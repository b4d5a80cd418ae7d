#include "starter/login/CDialogWait.h"

#include "platform/controls/CProgressCtrl.h"
#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "platform/window/application.h"

namespace {

enum { Changed = 1019, StartsSoon = 1020, Progress = 1003, StartNow = 1038 };
constexpr TimerId timer = 1000;
constexpr int tick = 100, lastTick = 100;
constexpr COLORREF ground = RGB(228, 228, 228), ink = RGB(12, 19, 197);

const DialogTemplate form{
    .title = "Pelta",
    .cx = 180,
    .cy = 75,
    .items = {{"Static", "프로그램이 변경되었습니다", Changed, 10, 10, 160, 10, SS_CENTER},
              {"Static", "10초후 자동 시작됩니다", StartsSoon, 10, 23, 160, 10, SS_CENTER},
              {"msctls_progress32", "", Progress, 10, 38, 160, 8},
              {"Button", "바로시작", StartNow, 69, 52, 42, 17, WS_TABSTOP | BS_OWNERDRAW}},
};

}  // namespace

const MessageTable& CDialogWait::Messages() const {
    static const MessageTable table = MessageTable::After(CESNCDrawDlg::Table())
                                          .On(WM_TIMER, timer, &CDialogWait::OnTimer)
                                          .On(WM_ERASEBKGND, &CDialogWait::OnEraseBkgnd)
                                          .On(WM_CTLCOLOR, &CDialogWait::OnCtlColor)
                                          .OnCommand(StartNow, BN_CLICKED, &CDialogWait::Continue);
    return table;
}

CDialogWait::CDialogWait() : CESNCDrawDlg(form), m_ground(ground) {}

BOOL CDialogWait::OnInitDialog() {
    CESNCDrawDlg::OnInitDialog();
    CenterWindow(GetMainWindow());
    GetDlgItem(Progress)->SendMessage(PBM_SETRANGE32, 0, lastTick);
    SetTimer(timer, tick);
    return TRUE;
}

void CDialogWait::OnTimer() {
    GetDlgItem(Progress)->SendMessage(PBM_SETPOS, static_cast<WPARAM>(++m_ticks));
    if (m_ticks == lastTick) Continue();
}

BOOL CDialogWait::OnEraseBkgnd(CDC& dc) {
    dc.FillSolidRect(GetClientRect(), ground);
    return TRUE;
}

CBrush* CDialogWait::OnCtlColor(CtlColorRequest& request) {
    request.dc->SetTextColor(ink);
    request.dc->SetBkMode(TRANSPARENT);
    return &m_ground;
}
