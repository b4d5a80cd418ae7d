#include "main/CESMainDlg.h"

#include "common/palette.h"
#include "common/screen.h"
#include "main/log.h"
#include "platform/system/dialogs.h"
#include "platform/window/application.h"
#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/login.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/mainwindow.h"

#include <array>

namespace {

constexpr UINT WM_TRAY_ICON = 0x82A0;
constexpr TimerId reconnectTimer = 1;
constexpr UINT reconnectEvery = 1000;

enum Item { UserName = 1001, UserLine, CallList, Status, LineButton, OtherUserButton, EndButton };

constexpr COLORREF ink = palette::ink, grey = RGB(120, 128, 136);
constexpr COLORREF connected = palette::green, waiting = RGB(206, 112, 16), lost = palette::red;

FinishedControl Label(int points, int bold, COLORREF colour) {
    return Becomes<CCaptionkitMng>()
        .With(LabelSetControlFont, points, "")
        .With(LabelSetFontBold, bold)
        .With(LabelSetUseDspFocus, 0)
        .With(LabelSetAlign, DT_LEFT | DT_VCENTER | DT_SINGLELINE)
        .With(LabelSetLabelBackColor, RGB(255, 255, 255), 0)
        .With(LabelSetLabelTextColor, colour, 0);
}

FinishedControl Icon(const char* picture, const char* caption) {
    return Becomes<CClickpadMng>(PushButton)
        .With(ButtonSetBorderStyle, NoBorder)
        .With(ButtonSetImage, ImageForScreen(picture), 1, 0)
        .With(ButtonSetAlign, DT_CENTER, 1)
        .With(ButtonSetUseDspFocus, 0)
        .With(ButtonSetText, CString("\n") + caption, 0);
}

const DialogForm& Form() {
    static const DialogForm form("Pelta", 400, 244,
                                 {
                                     {UserName, 10, 7, 200, 14, Label(13, 1, ink)},
                                     {UserLine, 10, 22, 240, 10, Label(9, 0, grey)},
                                     {LineButton, 258, 4, 44, 30, Icon("main_line", "회선 선택"), true},
                                     {OtherUserButton, 302, 4, 44, 30, Icon("main_user", "사용자 전환")},
                                     {EndButton, 346, 4, 44, 30, Icon("main_end", "종료")},
                                     {CallList, 10, 38, 380, 186, Becomes<CGridworkMng>(CallLog::Form())},
                                     {Status, 10, 229, 380, 10, Label(9, 0, connected)},
                                 },
                                 DialogStyle, mainWindowClass);
    return form;
}

}  // namespace

const MessageTable& CESMainDlg::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_SERVER_CLOSED, &CESMainDlg::OnServerClosed)
                                          .On(WM_TIMER, reconnectTimer, &CESMainDlg::OnReconnect)
                                          .On(WM_SERVER_TRIED, &CESMainDlg::OnServerTried)
                                          .On(WM_SERVER_REPLY, 1, &CESMainDlg::OnLoggedInAgain)
                                          .On(WM_SERVER_REPLY, trevent::loginElsewhere, &CESMainDlg::OnLoggedInElsewhere)

                                          .On(WM_SERVER_REPLY, trevent::call, &CESMainDlg::OnCall)
                                          .On(WM_SERVER_REPLY, trevent::otherCall, &CESMainDlg::OnCall)
                                          .On(WM_SERVER_REPLY, trevent::message, &CESMainDlg::OnMessage)
                                          .On(WM_SERVER_REPLY, 2001, &CESMainDlg::OnGroups)
                                          .On(WM_SERVER_REPLY, 2012, &CESMainDlg::OnCustomer)
                                          .On(WM_SERVER_REPLY, 3030, &CESMainDlg::OnRefusedNumbers)

                                          .On(WM_OPEN_FUNCTION, &CESMainDlg::OnOpenFunction)
                                          .On(WM_SHOW_CALLRECORD, &CESMainDlg::Open)
                                          .On(WM_RECORD_UPLOADED, &CESMainDlg::OnRecordUploaded)
                                          .On(WM_CURRENT_USER_CHANGED, &CESMainDlg::OnCurrentUserChanged)
                                          .On(WM_MAIN_RESTART_REQUEST, &CESMainDlg::OnRestartRequest)
                                          .On(RegisterWindowMessage(startRecoveryMessage), &CESMainDlg::OnStartRecovery)

                                          .On(WM_TRAY_ICON, &CESMainDlg::OnTrayIcon)
                                          .On(WM_BUTTON_CLICK, LineButton, &CESMainDlg::ChooseLine)
                                          .On(WM_BUTTON_CLICK, OtherUserButton, &CESMainDlg::LogInAnotherUser)
                                          .On(WM_BUTTON_CLICK, EndButton, &CESMainDlg::AskToEnd);
    return table;
}

CESMainDlg::CESMainDlg(ServerSession& session)
    : CESBaseDlgEx(Form(), nullptr, true), m_session(session), m_picture(ESGDIGetBitmap("pelta.bmp")) {
    m_title = "Pelta";
    m_caption.textFormat = DT_LEFT | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX;
}

BOOL CESMainDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    SetMainWindow(SetMainFrame(this));
    m_calls.emplace(Control<CGridworkMng>(CallList));
    m_trayIcon.emplace(m_hWnd, 1, WM_TRAY_ICON);
    if (m_picture) {
        SetIcon(*m_picture);
        m_trayIcon->Show(*m_picture, "Pelta");
    }
    GetDlgItem(LineButton)->ShowWindow(IsMultiLogin() ? SW_SHOW : SW_HIDE);
    OnCurrentUserChanged();
    SetParentHwnd(m_hWnd);
    OpenLines();
    return TRUE;
}

// The connection

void CESMainDlg::OnServerClosed(WPARAM how, LPARAM) {
    constexpr WPARAM loggedInElsewhere = 99;
    if (how == loggedInElsewhere || m_session.HasGivenUp()) return;
    ShowStatus("● 서버와 연결이 끊겨 다시 연결하고 있습니다.", waiting);
    SetTimer(reconnectTimer, reconnectEvery);
}

void CESMainDlg::OnLoggedInElsewhere(const TrReply& event) {
    CString line = event.UserId();
    m_session.GiveUp(line);
    FormatPhoneNumber(line);
    m_trayIcon->ShowBalloon("Pelta", "회선 " + line + ": 다른 곳에서 로그인하여 연결이 끊겼습니다.");
    if (!m_session.HasGivenUp()) return;
    KillTimer(reconnectTimer);
    ShowStatus("● 다른 곳에서 로그인하여 연결이 끊겼습니다. 여기에서 쓰시려면 [사용자 전환]으로 다시 로그인해 주십시오.", lost);
}

void CESMainDlg::OnReconnect() {
    m_session.TryAgain(m_hWnd);
}

void CESMainDlg::OnServerTried(WPARAM reached, LPARAM) {
    if (!reached || m_session.HasGivenUp()) return;
    if (m_session.IsLoggedIn())
        OpenLines();
    else if (m_session.LogIn(m_hWnd))
        KillTimer(reconnectTimer);
}

void CESMainDlg::OnLoggedInAgain(const TrReply& reply) {
    if (reply.Text(tr0001::afterPasswordChange) == "I") return OnNewPassword(reply);
    if (reply.Failed()) return ShowStatus("● 다시 로그인하지 못했습니다. " + reply.ErrorText(), lost);
    m_session.KeepUser(reply);
    OpenLines();
}

void CESMainDlg::OnNewPassword(const TrReply& reply) {
    if (reply.Failed()) {
        MessageBox(m_hWnd, "비밀번호를 변경하지 못했습니다. " + reply.ErrorText(), "Pelta", MB_ICONEXCLAMATION);
        return;
    }
    m_session.KeepNewPassword();
    MessageBox(m_hWnd, "비밀번호를 변경했습니다. 프로그램을 다시 시작합니다.", "Pelta", MB_ICONINFORMATION);
    RestartAsSameUser(Restart::NewPassword);
}

void CESMainDlg::OpenLines() {
    m_session.ConnectLines(m_hWnd);
    if (!m_session.IsConnected()) return OnServerClosed(0, 0);
    KillTimer(reconnectTimer);
    ShowStatus("● 연결되었습니다.", connected);
    m_lists.Load(m_session.Lines());
}

void CESMainDlg::ShowStatus(const char* text, COLORREF colour) {
    WRITE_LOG(MainLog(), 1, "%s", text);
    CWnd* label = Control<CCaptionkitMng>(Status);
    LabelSetLabelTextColor(label, colour, 0);
    LabelSetText(label, text, 1);
}

// What the server tells

void CESMainDlg::OnCall(const TrReply& event) {
    if (event.UserId() != event.Text(tr0901::userId)) return;  // a colleague's
    const int row = m_calls->TellCall(event);
    if (event.Text(tr0901::phase) != "R") return;
    if (event.Number(tr0901::customerCount) == 0) return ShowRinging(row);
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, event.Text(tr0901::customerKey)).Text(tr2012::companyId, GetCompanyID());
    if (!request.Send()) ShowRinging(row);
}

void CESMainDlg::OnMessage(const TrReply& event) {
    const int row = m_calls->AddMessage(event);
    const CString id = event.UserId();
    if (GetLetterDelayTime(id) == 0 || !IsAllowNumber(id, event.Text(tr0903::userId))) return;
    m_trayIcon->ShowBalloon("문자가 왔습니다", m_calls->Describe(row));
}

// A known caller is shown by name.
void CESMainDlg::OnCustomer(const TrReply& card) {
    ShowRinging(card.Failed() ? 0 : m_calls->NameCustomer(card));
}

void CESMainDlg::ShowRinging(int row) {
    if (GetReceptionDelayTime(GetMainID()) > 0) m_trayIcon->ShowBalloon("전화가 왔습니다", m_calls->Describe(row));
}

// What other windows ask for

void CESMainDlg::OnOpenFunction(WPARAM function, LPARAM) {
    WRITE_LOG(MainLog(), 0, "There is no function %d", static_cast<int>(function));
}

void CESMainDlg::OnRestartRequest(WPARAM, LPARAM toLoginWindow) {
    RestartAndEnd(toLoginWindow ? Restart::AnotherUser : Restart::SameUser);
}

void CESMainDlg::OnRecordUploaded(WPARAM, LPARAM text) {
    const std::unique_ptr<CString> upload(reinterpret_cast<CString*>(text));
    if (upload) WRITE_LOG(MainLog(), 1, "Uploaded %s", upload->Text().c_str());
}

void CESMainDlg::OnCurrentUserChanged() {
    GetUserInfo(m_user);
    CString number = GetCurrentID(), company = GetCompanyNum();
    FormatPhoneNumber(number);
    FormatPhoneNumber(company);
    LabelSetText(Control<CCaptionkitMng>(UserName), m_user.name.Text(), 1);
    LabelSetText(Control<CCaptionkitMng>(UserLine), "회선 " + number + "   대표번호 " + company, 1);
}

void CESMainDlg::OnStartRecovery(WPARAM starter, LPARAM) {
    if (IsWindow(reinterpret_cast<HWND>(starter))) EndDialog(IDOK);
}
