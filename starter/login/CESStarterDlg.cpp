#include "starter/login/CESStarterDlg.h"

#include "common/formatting.h"
#include "common/paths.h"
#include "common/pixels.h"
#include "common/settings.h"
#include "common/sitesettings.h"
#include "drawing/transparent.h"
#include "platform/paint/CDC.h"
#include "platform/system/dialogs.h"
#include "platform/system/profile.h"
#include "platform/system/shell.h"
#include "platform/window/application.h"
#include "starter/login/CGetPhoneNum.h"
#include "starter/login/controls.h"
#include "starter/parts/CMessageBox.h"
#include "starter/parts/folders.h"

#include <algorithm>

namespace {

constexpr int longestId = 12, longestPassword = 20, fieldPoints = 14, wordPoints = 9;
constexpr COLORREF white = RGB(255, 255, 255);

const DialogTemplate form{
    .title = "Pelta",
    .cx = 200,
    .cy = 200,
    .items = {{"Edit", "", UserId, 0, 0, 0, 0, WS_TABSTOP | ES_AUTOHSCROLL},
              {"Edit", "", Password, 0, 0, 0, 0, WS_TABSTOP | ES_AUTOHSCROLL | ES_PASSWORD},
              {"Button", "아이디 저장", IdKept, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "아이디 저장", IdNotKept, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "비밀번호 저장", PasswordKept, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "비밀번호 저장", PasswordNotKept, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "연결", Connect, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "홈페이지", HomePage, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "원격지원", RemoteSupport, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "비밀번호 변경", PasswordMenu, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Button", "종료", Close, 0, 0, 0, 0, WS_TABSTOP | BS_OWNERDRAW},
              {"Static", "", Representative, 0, 0, 0, 0, WS_TABSTOP | SS_NOTIFY}},
    .className = starterWindowClass,
};

// At 100 percent. Buttons are as large as their pictures.
struct ButtonPlace {
    int id, left, top;
    const char *normal, *down, *hover;
};
constexpr int choiceTop = 252, choiceHeight = 20;
constexpr ButtonPlace buttons[] = {
    {IdKept, 48, choiceTop, "selectbox_check_default.bmp", "selectbox_check_hOver.bmp", "selectbox_check_hOver.bmp"},
    {IdNotKept, 48, choiceTop, "selectbox_nonecheck_default.bmp", "selectbox_nonecheck_hOver.bmp", "selectbox_nonecheck_hOver.bmp"},
    {PasswordKept, 180, choiceTop, "selectbox_check_default.bmp", "selectbox_check_hOver.bmp", "selectbox_check_hOver.bmp"},
    {PasswordNotKept, 180, choiceTop, "selectbox_nonecheck_default.bmp", "selectbox_nonecheck_hOver.bmp",
     "selectbox_nonecheck_hOver.bmp"},
    {Connect, 48, 296, "btn_loginup.bmp", "btn_logindn.bmp", "btn_login_hover.bmp"},
    {HomePage, 52, 376, "btn_gohome.bmp", "btn_gohome_hover.bmp", "btn_gohome_hover.bmp"},
    {RemoteSupport, 152, 376, "btn_remote.bmp", "btn_remote_hover.bmp", "btn_remote_hover.bmp"},
    {PasswordMenu, 252, 376, "btn_chgpasswd.bmp", "btn_chgpasswd_hover.bmp", "btn_chgpasswd_hover.bmp"},
    {Close, 366, 8, "btn_close_default.bmp", "btn_close_hOver.bmp", "btn_close_hOver.bmp"},
};
constexpr int fieldLeft = 124, fieldWidth = 218, idTop = 161, passwordTop = 213, fieldHeight = 26;
constexpr int panelLeft = 8, panelGap = 15;

}  // namespace

const MessageTable& CESStarterDlg::Messages() const {
    static const MessageTable table = MessageTable::After(CDialog::Table())
                                          .On(WM_DESTROY, &CESStarterDlg::SaveLoginSettings)
                                          .On(WM_ERASEBKGND, &CESStarterDlg::OnEraseBkgnd)
                                          .On(WM_CTLCOLOR, &CESStarterDlg::OnCtlColor)
                                          .On(WM_NCHITTEST, &CESStarterDlg::OnNcHitTest)
                                          .On(WM_TIMER, connectTimer, &CESStarterDlg::OnConnectTick)
                                          .On(WM_TIMER, mainProgramTimer, &CESStarterDlg::OnMainProgramTick)
                                          .On(WM_STARTER_CLOSE, &CESStarterDlg::OnStarterClose)
                                          .On(WM_STARTER_LOGIN_FAILED, &CESStarterDlg::ResetLoginForm)
                                          .On(WM_STARTER_ERROR_TEXT, &CESStarterDlg::OnStarterErrorText)
                                          .On(WM_SHOW_ERROR_TEXT, &CESStarterDlg::ShowErrorText)
                                          .On(WM_STOP_UPDATE, &CESStarterDlg::ResetLoginForm)
                                          .On(WM_STATICURL_CLICK, Representative, &CESStarterDlg::OnPhoneNumber)
                                          .OnCommand(Password, EN_KILLFOCUS, &CESStarterDlg::OnPasswordLeft)
                                          .OnCommand(IdKept, BN_CLICKED, &CESStarterDlg::ToggleSavesId)
                                          .OnCommand(IdNotKept, BN_CLICKED, &CESStarterDlg::ToggleSavesId)
                                          .OnCommand(PasswordKept, BN_CLICKED, &CESStarterDlg::ToggleSavesPassword)
                                          .OnCommand(PasswordNotKept, BN_CLICKED, &CESStarterDlg::ToggleSavesPassword)
                                          .OnCommand(Connect, BN_CLICKED, &CESStarterDlg::OnConnect)
                                          .OnCommand(Close, BN_CLICKED, &CESStarterDlg::OnCancel)
                                          .OnCommand(HomePage, BN_CLICKED, &CESStarterDlg::OnHomePage)
                                          .OnCommand(RemoteSupport, BN_CLICKED, &CESStarterDlg::OnRemoteSupport)
                                          .OnCommand(PasswordMenu, BN_CLICKED, &CESStarterDlg::OnPasswordMenu);
    return table;
}

CESStarterDlg::CESStarterDlg(StarterMode mode) : CDialog(form), m_mode(std::move(mode)), m_white(white) {}

BOOL CESStarterDlg::OnInitDialog() {
    CDialog::OnInitDialog();
    SetMainWindow(this);
    m_icon.LoadFile(ImageFile("pelta.bmp"));
    SetIcon(m_icon);
    CreateDirectoryTree(GetProgramFolder() + "recov");
    m_handover = Handover::Read();
    m_login = SavedLogin::Load();
    if (m_login.representative.IsEmpty()) m_login.representative = m_handover.representative;

    LoadImages();
    LayOut();
    ShowRepresentative();
    SetDlgItemText(UserId, m_login.userId);
    SetDlgItemText(Password, m_login.password);
    SetLoginBusy(false);
    m_work.Tell([this] { OnShown(); });
    return TRUE;
}

void CESStarterDlg::LoadImages() {
    m_picture.LoadFile(ImageFile("login.bmp"));
    for (const ButtonPlace& place : buttons) {
        CMyToolBtn& button = m_buttons[place.id];
        button.SubclassDlgItem(static_cast<UINT>(place.id), this);
        button.SetImages(place.normal, place.down, place.hover);
        button.SetWindowPos(nullptr, Pixels(place.left), Pixels(place.top), 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    }
    CreateBoldFont(m_wordFont, wordPoints);
    for (const int id : {IdKept, IdNotKept, PasswordKept, PasswordNotKept}) m_buttons[id].ShowCaption(m_wordFont);
    m_representative.SubclassDlgItem(Representative, this);
    m_representative.SetBackgroundFromImage(&m_picture, white);
}

void CESStarterDlg::LayOut() {
    BITMAP size;
    if (m_picture.GetBitmap(&size)) SetWindowPos(nullptr, 0, 0, size.bmWidth, size.bmHeight, SWP_NOMOVE | SWP_NOZORDER);
    CutShape();
    m_fieldFont.CreatePointFont(fieldPoints * 10, "맑은 고딕");
    for (const auto& [id, top, limit] :
         {std::tuple(UserId, idTop, longestId), std::tuple(Password, passwordTop, longestPassword)}) {
        CWnd* field = GetDlgItem(id);
        field->SetFont(&m_fieldFont);
        field->MoveWindow(PixelRect(fieldLeft, top, fieldWidth, fieldHeight));
        field->SendMessage(EM_LIMITTEXT, static_cast<WPARAM>(limit));
    }
    GetDlgItem(Password)->SendMessage(EM_SETPASSWORDCHAR, passwordDot);
    m_representative.MoveWindow(PixelRect(100, 90, 200, 24));
    m_capsLockHint.Create(this, GetDlgItem(Password));
    m_panel.Create(this);
    m_panel.SetWindowPos(&wndTop, Pixels(panelLeft), Pixels(choiceTop + choiceHeight + panelGap), 0, 0, SWP_NOSIZE);

    const CString file = SettingsFile("UserInfo.dat");
    const CString left = GetPrivateProfileString("WINDOWINFO", "LEFT", "", file),
                  top = GetPrivateProfileString("WINDOWINFO", "TOP", "", file);
    const CPoint corner(std::atoi(left), std::atoi(top));
    const bool isOnScreen = GetWorkArea(corner).PtInRect(corner);
    if (!left.IsEmpty() && !top.IsEmpty() && isOnScreen) SetWindowPos(nullptr, corner.x, corner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
}

// The window ends where its picture is transparent: at the left and right of some rows.
void CESStarterDlg::CutShape() {
    BITMAP size;
    if (!m_picture.GetBitmap(&size)) return;
    CDC picture;
    picture.CreateCompatibleDC(nullptr);
    picture.SelectObject(&m_picture);
    CRgn shape;
    shape.CreateRectRgn(0, 0, size.bmWidth, size.bmHeight);
    for (int y = 0; y < size.bmHeight; ++y) {
        int left = 0, right = size.bmWidth;
        while (left < right && picture.GetPixel(left, y) == MAGENTA) ++left;
        while (right > left && picture.GetPixel(right - 1, y) == MAGENTA) --right;
        for (const CRect outside : {CRect(0, y, left, y + 1), CRect(right, y, size.bmWidth, y + 1)}) {
            if (outside.Width() == 0) continue;
            CRgn part;
            part.CreateRectRgn(outside.left, outside.top, outside.right, outside.bottom);
            shape.CombineRgn(&shape, &part, RGN_DIFF);
        }
    }
    SetWindowRgn(&shape, FALSE);
}

void CESStarterDlg::OnShown() {
    switch (m_mode.letter) {
        case StarterMode::Recovered: return RelaunchAfterRecovery();
        case StarterMode::Again: return LogInByItself();
        case StarterMode::Changed:
            if (m_login.userId.IsEmpty())
                Refuse("사용자 ID를 입력하세요", UserId);
            else if (CheckServerSettings())
                StartConnect();
            return;
        case StarterMode::Normal:
            LeaveFilledId();
            if (m_handover.logsInByItself && !m_login.userId.IsEmpty() && !m_login.password.IsEmpty()) LogInByItself();
            return;
        case StarterMode::Other: return LeaveFilledId();
    }
}

// Who types the password at once must not see it in the field of the ID.
void CESStarterDlg::LeaveFilledId() {
    if (!m_login.userId.IsEmpty() && !(m_login.userId == "GUEST")) GotoDlgCtrl(GetDlgItem(Password));
}

BOOL CESStarterDlg::OnEraseBkgnd(CDC& dc) {
    DrawTransparentBitmap(dc, &m_picture, GetClientRect());
    return TRUE;
}

CBrush* CESStarterDlg::OnCtlColor(CtlColorRequest& request) {
    request.dc->SetBkMode(TRANSPARENT);
    return &m_white;
}

LRESULT CESStarterDlg::OnNcHitTest(CPoint) {
    return HTCAPTION;
}

BOOL CESStarterDlg::PreTranslateMessage(MSG* message) {
    m_capsLockHint.Update();
    const bool isOwn = message->hwnd == m_hWnd || IsChild(FromHandle(message->hwnd));  // not of a dialog above it
    if (!isOwn || message->message != WM_KEYDOWN) return CDialog::PreTranslateMessage(message);
    if (m_panel.IsWindowVisible() || message->wParam == VK_ESCAPE) return TRUE;
    if (message->wParam != VK_RETURN) return CDialog::PreTranslateMessage(message);
    OnEnter();
    return TRUE;
}

void CESStarterDlg::OnEnter() {
    CWnd* focus = GetFocus();
    const int id = focus ? focus->GetDlgCtrlID() : 0;
    constexpr int connecting[] = {Password, IdKept, IdNotKept, PasswordKept, PasswordNotKept};
    if (id == UserId)
        GotoDlgCtrl(GetDlgItem(Password));
    else if (std::ranges::find(connecting, id) != std::end(connecting))
        OnConnect();
    else if (id == Representative)
        OnPhoneNumber();
    else if (m_buttons.contains(id))
        focus->SendMessage(BM_CLICK);
}

void CESStarterDlg::OnPasswordLeft() {
    m_capsLockHint.Update();
}

void CESStarterDlg::ToggleSavesId() {
    m_login.savesId = !m_login.savesId;
    ShowChoices();
    m_buttons[m_login.savesId ? IdKept : IdNotKept].SetFocus();
}

void CESStarterDlg::ToggleSavesPassword() {
    m_login.savesPassword = !m_login.savesPassword;
    ShowChoices();
    m_buttons[m_login.savesPassword ? PasswordKept : PasswordNotKept].SetFocus();
}

void CESStarterDlg::ShowChoices() {
    m_buttons[IdKept].ShowWindow(m_login.savesId ? SW_SHOW : SW_HIDE);
    m_buttons[IdNotKept].ShowWindow(m_login.savesId ? SW_HIDE : SW_SHOW);
    m_buttons[PasswordKept].ShowWindow(m_login.savesPassword ? SW_SHOW : SW_HIDE);
    m_buttons[PasswordNotKept].ShowWindow(m_login.savesPassword ? SW_HIDE : SW_SHOW);
}

void CESStarterDlg::ShowRepresentative() {
    CString number = m_login.representative;
    FormatPhoneNumber(number);
    m_representative.SetWindowText("대표번호 : " + number);
}

void CESStarterDlg::OnPhoneNumber() {
    CGetPhoneNum question(m_login.representative);
    if (question.DoModal() != IDOK) return;
    m_login.representative = question.Number();
    ShowRepresentative();
}

void CESStarterDlg::OnHomePage() {
    OpenWebPage(GetSiteSetting(SiteSetting::HomePage));
}

void CESStarterDlg::OnRemoteSupport() {
    OpenWebPage(GetSiteSetting(SiteSetting::RemoteSupportPage));
}

void CESStarterDlg::OnCancel() {
    m_work.Stop();
    CDialog::OnCancel();
}
