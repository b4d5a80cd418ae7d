/*
 * Lays out the main window, ties its messages to their handlers and brings its parts to life. The
 * form and the message table are each built once, on first use. OnInitDialog then creates the tray
 * icon, pages, presence button, function bar and server desk, in an order in which each step finds
 * what it needs. After each login OnStoreLoaded fills these parts with the user's lists, rights
 * and options, so whatever it does must bear repetition. ShowStatus and OnCurrentUserChanged keep
 * the texts around the pages up to date.
 */
#include "main/CESMainDlg.h"

#include "common/formatting.h"
#include "common/letterscale.h"
#include "common/palette.h"
#include "common/pixels.h"
#include "main/functions/FunctionMenu.h"
#include "main/log.h"
#include "main/screens/SubScreen.h"
#include "main/server/ServerDesk.h"
#include "phonedlg/Callbench.h"
#include "platform/system/session.h"
#include "platform/window/application.h"
#include "store/options/lamps.h"
#include "store/options/windows.h"
#include "store/paths.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/requests/UserOptions.h"

#include <utility>

namespace {

constexpr UINT WM_TRAY_ICON = 0x82A0, WM_SESSION_ENDS = 0x82AF;
constexpr TimerId forwardingTimer = 3;
// In milliseconds: three looks in every minute, so that no minute passes without one.
constexpr UINT forwardingEvery = 20'000;  // its times count in minutes

// UserLine is 1002, Status 1005 and Presence 1006. The function buttons count up from FirstButton,
// so seven of them take 1010 to 1016, and a new item must keep out of that range.
enum Item { UserName = 1001, UserLine, Tabs = 1004, Status, Presence, FirstButton = 1010 };
constexpr int buttons = 7, buttonWidth = 42, buttonHeight = 28;
constexpr int margin = 10, width = SubScreen::width + 2 * margin, pagesTop = 58;
// The menu button stands in the same row as the function buttons, hence one more: 8 * 42 = 336
// units are taken from the name's width.
constexpr int nameWidth = SubScreen::width - (buttons + 1) * buttonWidth;

constexpr COLORREF grey = RGB(120, 128, 136), waiting = RGB(206, 112, 16);

FinishedControl Label(int points, int bold, COLORREF colour) {
    return Becomes<CCaptionkitMng>()
        .With(LabelSetControlFont, points, "")
        .With(LabelSetFontBold, bold)
        .With(LabelSetUseDspFocus, 0)
        .With(LabelSetAlign, DT_LEFT | DT_VCENTER | DT_SINGLELINE)
        .With(LabelSetLabelBackColor, RGB(255, 255, 255), 0)
        .With(LabelSetLabelTextColor, colour, 0);
}

FinishedControl IconButton() {
    return Becomes<CClickpadMng>(PushButton)
        .With(ButtonSetBorderStyle, NoBorder)
        .With(ButtonSetControlFont, 9, "")
        .With(ButtonSetAlign, DT_CENTER, 1);
}

// The controls' places are in dialog units, not pixels; OnInitDialog converts the pages' corner
// with MapDialogRect for the same reason.
const DialogForm& Form() {
    static const DialogForm form = [] {
        std::vector<FormControl> controls = {
            {UserName, margin, 7, nameWidth, 14, Label(13, 1, palette::ink)},
            {UserLine, margin, 22, nameWidth, 10, Label(9, 0, grey)},
        };
        const int right = width - margin;
        // Counted from the right edge: button 0 begins 8 * 42 = 336 units before it, button 6
        // begins 84 before it, and the last 42 are left for the menu button.
        for (int i = 0; i < buttons; ++i)
            controls.push_back(
                {FirstButton + i, right - (buttons + 1 - i) * buttonWidth, 5, buttonWidth, buttonHeight, IconButton(), true});
        controls.push_back({CESMainDlg::MenuButton, right - buttonWidth, 5, buttonWidth, buttonHeight,
                            IconButton().With(ButtonSetText, "\n메뉴", 0)});
        // With pagesTop at 58 the tabs run from 40 to 55, which leaves 3 units above the pages.
        controls.push_back(
            {Tabs, margin, pagesTop - 18, SubScreen::width, 15, Becomes<CPagerowMng>(BandTabs).With(TabSetControlFont, 10, "")});
        constexpr int bottom = pagesTop + SubScreen::height + 5, presenceWidth = 90;
        controls.push_back({Status, margin, bottom, SubScreen::width - presenceWidth, 10, Label(9, 0, palette::green)});
        controls.push_back({Presence, right - presenceWidth, bottom, presenceWidth, 10,
                            Becomes<CClickpadMng>(PushButton)
                                .With(ButtonSetBorderStyle, NoBorder)
                                .With(ButtonSetControlFont, 9, "")
                                .With(ButtonSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE, 1),
                            true});
        // The 20 units below the pages hold a gap of 5, the status row of 10 and another 5 beneath
        // it.
        return DialogForm("Pelta", width, pagesTop + SubScreen::height + 20, std::move(controls), DialogStyle, mainWindowClass);
    }();
    return form;
}

}  // namespace

// Starts from the base class's table and adds to it. The recovery message has no fixed number:
// Windows gives the same one to every program that registers the same text, which lets a sender
// outside this process reach the window.
const MessageTable& CESMainDlg::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_OPEN_FUNCTION, &CESMainDlg::OnOpenFunction)
                                          .On(WM_SHOW_PHONEBOOK, &CESMainDlg::OnShowPhonebook)
                                          .On(WM_SHOW_CALLRECORD, &CESMainDlg::OnShowCalls)
                                          .On(WM_SUBSCREEN_REFRESH, &CESMainDlg::OnRefreshScreens)
                                          .On(WM_CUSTOMER_SAVED, &CESMainDlg::OnCustomerSaved)
                                          .On(WM_BANNER_OPTION_CHANGED, &CESMainDlg::OnBannerOption)
                                          .On(WM_EXCHANGE_CONNECT_FAILED, &CESMainDlg::OnExchangeRefused)
                                          .On(WM_LINE_EVENT, &CESMainDlg::OnLineEvent)
                                          .On(WM_SHOW_AUTO_CALLPAGE, &CESMainDlg::OnDeskPhoneCall)
                                          .On(WM_BLF_PANEL, &CESMainDlg::OnLampPanel)
                                          .On(WM_RECORD_UPLOADED, &CESMainDlg::OnRecordUploaded)
                                          .On(WM_CURRENT_USER_CHANGED, &CESMainDlg::OnCurrentUserChanged)
                                          .On(WM_MAIN_RESTART_REQUEST, &CESMainDlg::OnRestartRequest)
                                          .On(RegisterWindowMessage(startRecoveryMessage), &CESMainDlg::OnStartRecovery)

                                          .On(WM_DESTROY, &CESMainDlg::OnDestroy)
                                          .On(WM_SESSION_ENDS, &CESMainDlg::OnSessionEnds)
                                          .On(WM_SAVES_OVER, &CESMainDlg::OnSavesOver)
                                          .On(WM_ACTIVATEAPP, &CESMainDlg::OnActivateApp)
                                          .On(WM_ACTIVATE, &CESMainDlg::OnActivate)
                                          .On(WM_MOVE, &CESMainDlg::OnMove)
                                          .On(WM_TRAY_ICON, &CESMainDlg::OnTrayIcon)
                                          .On(WM_TAB_SELCHANGE, &CESMainDlg::OnTab)
                                          .On(WM_BUTTON_CLICK, &CESMainDlg::OnButton)
                                          .On(WM_BUTTON_CLICK, Presence, &CESMainDlg::OnPresenceButton)
                                          .On(WM_BUTTON_CLICK, MenuButton, &CESMainDlg::OnMenuButton);
    return table;
}

// The picture is loaded before the window exists and may be missing; OnInitDialog then leaves the
// icons unset.
CESMainDlg::CESMainDlg(ServerSession& session)
    : CESBaseDlgEx(Form(), nullptr, true), m_session(session), m_picture(ESGDIGetBitmap("pelta.bmp")) {
    m_title = "Pelta";
    m_caption.textFormat = DT_LEFT | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX;
}

CESMainDlg::~CESMainDlg() = default;

// Before the window exists its font is chosen by this size: small enough for the lamps to have room beside it.
CSize CESMainDlg::SizeAroundForm() const {
    // Once the window exists, the true frame counts, without the allowance for the lamps.
    const CSize frame = CESBaseDlgEx::SizeAroundForm();
    return m_hWnd ? frame : CSize(frame.cx + Pixels(lampPanelWidth), frame.cy);
}

// The order matters. The bar must exist before OnCurrentUserChanged, which calls it, and the
// banner must have enlarged the window before TakeFormerPlace, which fits the whole size onto the
// screen. The server desk comes after the parts of the window that its news is shown in.
BOOL CESMainDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ButtonSetImage(GetDlgItem(MenuButton), ImageBesideLetters(*this, "main_menu"), 0, 0);
    SetMainWindow(SetMainFrame(this));
    TellWhenSessionEnds(m_hWnd, WM_SESSION_ENDS);
    // Created even without a picture, because ShowBalloon uses it unchecked.
    m_trayIcon.emplace(m_hWnd, 1, WM_TRAY_ICON);
    if (m_picture) {
        SetIcon(*m_picture);
        m_trayIcon->Show(*m_picture, "Pelta");
    }
    m_screens.emplace(*this, Control<CPagerowMng>(Tabs), MapDialogRect(CRect(margin, pagesTop, 0, 0)).TopLeft());
    m_screens->OfferTabs();
    m_presence.emplace(*GetDlgItem(Presence), *this);
    m_bar.emplace(*this, FirstButton, buttons);
    OpenBanner();
    TakeFormerPlace();
    OnCurrentUserChanged();
    m_server = std::make_unique<ServerDesk>(m_session, *this);
    m_server->OpenLines();
    FollowDisplayOption();
    SetTimer(forwardingTimer, forwardingEvery, [](HWND, TimerId) { FollowForwardingTimes(); });
    m_screens->Show(static_cast<Screen>(GetFirstScreen(GetMainID())));
    m_screens->FocusPage();
    MainLog().DeleteOldLogs();
    // FALSE tells the dialog manager to leave the focus where FocusPage has put it.
    return FALSE;
}

// Without a banner file the window keeps its size, and m_banner has no window, which the later
// steps test for.
void CESMainDlg::OpenBanner() {
    CString file;
    ESPATHGetMakeImageFilePath(file, ImageForScreen("wz_adv.gif"));
    if (!m_banner.Open(*this, file)) return;
    // Both are measured before the window grows, so client.bottom is the old lower edge, where the
    // banner is to begin.
    const CRect client = GetClientRect(), frame = GetWindowRect();
    const CSize banner = m_banner.Size();
    // The gap below the banner equals the one at each side. With a client width of 500 and a
    // banner of 480 by 60, the window grows by 60 + 10 and the banner stands at x = 10.
    SetWindowPos(nullptr, 0, 0, frame.Width(), frame.Height() + banner.cy + (client.Width() - banner.cx) / 2,
                 SWP_NOMOVE | SWP_NOZORDER);
    m_banner.MoveWindow((client.Width() - banner.cx) / 2, client.bottom, banner.cx, banner.cy);
}

void CESMainDlg::OnActivateApp() {
    Default();
    FollowOnTopOption();
}

// A pop-up may have come while another window covered the menu.
void CESMainDlg::OnActivate(WPARAM how, LPARAM) {
    Default();
    if (how != WA_INACTIVE) UncoverButtons(*this);
}

// The focus comes last, when Open has restored the window and brought it to the front.
void CESMainDlg::ShowScreen(Screen screen) {
    m_screens->Show(screen);
    Open();
    m_screens->FocusPage();
}

void CESMainDlg::OnStoreLoaded() {
    FollowOnTopOption();
    // Runs again after later logins, so lines that still have their connection are passed over.
    for (const CString& line : m_session.Lines())
        if (!ZlIsConnected(line)) ZlLogin(line);
    OnCurrentUserChanged();
    m_presence->Offer();
    m_screens->TellStoreLoaded();
    OnBannerOption();
    if (m_banner.m_hWnd) m_banner.AskForAddress();
    // The exchange returns the former value: false the first time, so isFirst is true, and true
    // from then on. The notices thus appear once in the life of the window.
    const bool isFirst = !std::exchange(m_isStoreLoaded, true);
    OpenLampPanel(isFirst);
    if (isFirst) m_notices.Show();
    m_recordings.Begin(*this, m_session.Lines());
}

// The panel opens by itself after the first login, unless the user's options say otherwise. After later ones it is renewed.
void CESMainDlg::OpenLampPanel(bool isFirst) {
    constexpr int onlyWhenAsked = 2;
    // An open panel is only refreshed, whatever the options say about opening it.
    if (m_showsLampPanel) return RefreshBLFMain();
    if (isFirst && GetBLFUseFlag(GetMainID()) && GetBLFScreen() != onlyWhenAsked) ShowLampPanel(true);
}

void CESMainDlg::ShowStatus(Connection state, const CString& text) {
    WRITE_LOG(MainLog(), 1, "%s", text.Text().c_str());
    constexpr COLORREF colours[] = {palette::green, waiting, palette::red};
    LabelSetLabelTextColor(GetDlgItem(Status), colours[static_cast<int>(state)], 0);
    PutText(Status, "● " + text);
}

// Runs at start, after each login and whenever another line becomes current. The name, the line
// number and the offered functions all depend on that line, so they are renewed together.
void CESMainDlg::OnCurrentUserChanged() {
    GetUserInfo(m_user);
    // A copy, because formatting changes it in place and the id itself must stay as it is.
    CString number = GetCurrentID();
    FormatPhoneNumber(number);
    PutText(UserName, m_user.name.Text());
    PutText(UserLine, "회선 " + number);
    m_bar->Offer();
}
