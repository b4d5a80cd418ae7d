#include "phonedlg/blf/settings/CESBLFSetupMain.h"

#include "phonedlg/blf/lists/CESBLFPermit.h"
#include "phonedlg/blf/lists/CESDialPermit.h"
#include "phonedlg/blf/settings/CESBLFState.h"
#include "phonedlg/blf/settings/settingsform.h"
#include "phonedlg/blf/sharing/CESBLFMonitoring.h"
#include "phonedlg/blf/sharing/CESBLFShare.h"
#include "phonedlg/messaging/automatic/CESBLFSetupAutoMsg.h"
#include "store/automatic.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/rights.h"

#include <algorithm>
#include <cstdlib>

using namespace lampsettings;

const MessageTable& CESBLFSetupMain::Messages() const {
    using C = CESBLFSetupMain;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &C::OnButton)
                                          .On(WM_EDIT_CHANGE, LampsInRow, &C::OnLampsTyped)
                                          .On(WM_TAB_SELCHANGE, &C::OnTab)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::SavePage)
                                          .On(WM_BUTTON_CLICK, LinesButton, &C::ChooseLines)
                                          .On(WM_BUTTON_CLICK, KeysButton, &C::ChooseKeys)
                                          .On(WM_BUTTON_CLICK, SharedButton, &C::ShowSharingCompanies)
                                          .On(WM_BUTTON_CLICK, SharingButton, &C::ShareLines)
                                          .On(WM_BUTTON_CLICK, ReasonsButton, &C::SetReasons)
                                          .On(WM_BUTTON_CLICK, HandBackButton, &C::SetHandBackMessage);
    return table;
}

CESBLFSetupMain::CESBLFSetupMain(CWnd* parent)
    : CESBaseDlgEx(Form(), parent),
      m_choices(*this, {{&Chosen::firstPage, '0', {OpensLines, OpensKeys, StaysHidden}},
                        {&Chosen::clickAction, '0', {DoubleClick, OneClick, OneClickAndMenu}},
                        {&Chosen::shape, '0', {AsWindow, AsRow, AsColumn}},
                        {&Chosen::keyMenu, '0', {KeyCalls, KeyWrites, KeyAsks}}}) {
    GetMainUserInfo(m_mainUser);
}

BOOL CESBLFSetupMain::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetMainFrame());
    CWnd* tabs = GetDlgItem(Tabs);
    for (const char* tab : {"내선현황", "단축다이얼", "관리자페이지"}) TabInsertNormal(tabs, tab, 0);
    TabSetCurSel(tabs, LinesTab);
    m_chosen.shape = CString::Formatted("%d", std::clamp<int>(GetBLFBarFlag(GetMainID()), 0, 2));
    m_chosen.keyMenu = CString::Formatted("%d", std::clamp<int>(GetDialPopupFlag(GetMainID()), 0, 2));
    ShowCommon(LampOptions::Kept());
    PutText(LampsInRow, CString::Formatted("%d", GetBarWantCnt(GetMainID())));
    AllowShape();
    EnableControl(SaveButton, false);
    std::deque<TrRequest> options;
    for (const char* subject : {"6", "2", "5"}) options.push_back(Options("1", subject));
    if (GetBLFManagerFlag(GetMainID())) options.push_back(MinutesRequest("1"));
    Load(std::move(options));
    return TRUE;
}

// What the user chooses

void CESBLFSetupMain::OnButton(WPARAM id, LPARAM) {
    const int button = static_cast<int>(id);
    if ((button == ForOwnCalls || button == ForAllCalls) && ButtonGetCurrentState(GetDlgItem(button)))
        ButtonSetCurrentState(GetDlgItem(button == ForOwnCalls ? ForAllCalls : ForOwnCalls), 0);
    if (m_choices.Press(button, m_chosen)) AllowShape();
}

void CESBLFSetupMain::AllowShape() {
    EditSetEnableEdit(GetDlgItem(LampsInRow), IsBar());
    if (!IsBar()) PutText(LampsInRow, "");
    PutText(MostLamps, IsBar() ? CString::Formatted("/ %d개까지 가능", MostLampsInRow()) : CString("/"));
    OnLampsTyped();
}

int CESBLFSetupMain::MostLampsInRow() const {
    constexpr int bandWidth = 70, bandHeight = 76, lampWidth = 62, lampHeight = 72;
    if (m_chosen.shape == "1")
        return std::min((GetSystemMetrics(SM_CXVIRTUALSCREEN) - Pixels(bandWidth)) / Pixels(lampWidth), mostLamps);
    return std::min((GetSystemMetrics(SM_CYVIRTUALSCREEN) - Pixels(bandHeight)) / Pixels(lampHeight), 27);
}

int CESBLFSetupMain::TypedNumber(int item) const {
    return std::atoi(TypedText(item));
}

void CESBLFSetupMain::OnLampsTyped() {
    const int most = MostLampsInRow();
    if (IsBar() && TypedNumber(LampsInRow) > most) PutText(LampsInRow, CString::Formatted("%d", most));
}

void CESBLFSetupMain::OnTab(WPARAM, LPARAM tab) {
    CWnd* tabs = GetDlgItem(Tabs);
    if (tab == CompanyTab && !GetBLFManagerFlag(GetMainID())) {
        Tell("미르담(관리자) 모드설정 후 이용 가능합니다.\r\n 고객센터(1577-3129)로 문의 바랍니다.");
        TabSetCurSel(tabs, TabGetPreviousTab(tabs));
        return;
    }
    for (const Tab other : {LinesTab, KeysTab, CompanyTab})
        for (const int item : ItemsOf(other)) GetDlgItem(item)->ShowWindow(other == tab ? SW_SHOW : SW_HIDE);
}

void CESBLFSetupMain::ChooseLines() {
    CESBLFPermit(this, GetMainID()).DoModal();
}

void CESBLFSetupMain::ChooseKeys() {
    CESDialPermit(this, GetMainID()).DoModal();
}

void CESBLFSetupMain::ShowSharingCompanies() {
    CESBLFMonitoring(this).DoModal();
}

void CESBLFSetupMain::ShareLines() {
    CESBLFShare(this, IsOperatorStaff()).DoModal();
}

void CESBLFSetupMain::SetReasons() {
    CESBLFState(this).DoModal();
}

void CESBLFSetupMain::SetHandBackMessage() {
    _ESAutoLetterInfo messages;
    GetAutoLetterInfo(GetCurrentID(), messages);
    if (messages.state == AutoMessages::InUse)
        CESBLFSetupAutoMsg(this).DoModal();
    else
        Tell("자동문자발송 미사용 고객입니다.\r\n환경설정에서 자동문자발송 설정 후 이용 바랍니다.");
}
