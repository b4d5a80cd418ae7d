#include "phonedlg/blf/CESBLFMain.h"

#include "common/palette.h"
#include "common/pixels.h"
#include "drawing/transparent.h"
#include "platform/window/PlaceOnScreen.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/messagebox/messages.h"
#include "uibase/requests/LampOptions.h"

#include <algorithm>
#include <cstdio>

namespace {

constexpr TimerId awayTimer = 21000;
constexpr UINT second = 1000;
constexpr int speedDialPage = 1;

// How many lamps or keys the panel has room for. size: an option of the user, 0 to 3.
int PlacesOf(int size, int least) {
    constexpr int places[] = {0, 10, 20, 50};
    return std::max(places[std::clamp(size, 0, 3)], least);
}

CRect MainWindowPlace() {
    const CWnd* main = GetMainFrame();
    return main ? main->GetWindowRect() : GetWorkArea(CPoint());
}

}  // namespace

const MessageTable& CESBLFMain::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CESBLFMain::OnPaint)
                                          .On(WM_ERASEBKGND, &CESBLFMain::OnEraseBkgnd)
                                          .On(WM_NCHITTEST, &CESBLFMain::OnHitTest)
                                          .On(WM_MOUSEMOVE, &CESBLFMain::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CESBLFMain::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CESBLFMain::OnPress)
                                          .On(WM_LBUTTONDBLCLK, &CESBLFMain::OnPress)
                                          .On(WM_LBUTTONUP, &CESBLFMain::OnRelease)
                                          .On(WM_EXITSIZEMOVE, &CESBLFMain::OnMoved)
                                          .On(WM_CLOSE, &CESBLFMain::OnClose)
                                          .On(WM_TIMER, awayTimer, &CESBLFMain::OnSecond)
                                          .On(WM_SERVER_REPLY, 3039, &CESBLFMain::OnOptions);
    return table;
}

CESBLFMain::CESBLFMain(PanelShape shape)
    : m_shape(shape),
      m_lines(shape, IsBar() ? GetBarWantCnt(GetMainID()) : PlacesOf(GetBLFUseFlag(GetMainID()), 1)),
      m_keys(shape, IsBar() ? GetBarWantCnt(GetMainID()) : PlacesOf(GetDialUseFlag(GetMainID()), 0)),
      m_layout(LayOut()),
      m_icon(ESGDIGetBitmap("pelta.bmp")) {
    m_lines.onLoaded = m_keys.onLoaded = [this] { Fit(); };
}

PanelLayout CESBLFMain::LayOut() const {
    const CRect main = MainWindowPlace(), screen = GetWorkArea(main.CenterPoint());
    const int beside = std::max(main.left - screen.left, screen.right - main.right);
    return LayOutPanel(m_shape, LampCount(), {IsBar() ? screen.Width() : beside, screen.Height()});
}

int CESBLFMain::LampCount() const {
    if (IsBar()) return GetBarWantCnt(GetMainID());
    const int keys = GetDialUseFlag(GetMainID()) ? GetDialUseCnt(GetMainID()) : 0;
    return std::max({GetBLFUseCnt(GetMainID()), keys, m_lines.UsedPlaces(), m_keys.UsedPlaces()});
}

void CESBLFMain::Open() {
    CreateEx(0, lampPanelClass, "미르담", WS_POPUP | WS_CLIPCHILDREN, CRect(CPoint(), m_layout.window), nullptr);
    if (m_icon) SetIcon(*m_icon);
    m_tips.Create(this, TTS_ALWAYSTIP);
    m_tips.SetDelayTime(TTDT_INITIAL, 100);
    m_tips.SetDelayTime(TTDT_AUTOPOP, 10'000);
    AddButtons();

    CPoint place;
    const bool hasOwnPlace = std::sscanf(GetBLFPosition(), "%d|%d", &place.x, &place.y) == 2;
    MoveWindow(CRect(PlaceOnScreen({place, m_layout.window}), m_layout.window));
    if (!hasOwnPlace) DockToMainWindow();
    m_lines.Open(*this, m_layout);
    m_keys.Open(*this, m_layout);
    ShowPage(GetBLFScreen() == speedDialPage);
    SetTimer(awayTimer, second);
    ShowWindow(SW_SHOWNOACTIVATE);
    ShowOnTop();
}

// The window grows when a line has a place beyond its edge.
void CESBLFMain::Fit() {
    const PanelLayout layout = LayOut();
    if (layout.window == m_layout.window) return;
    const CRect old = GetWindowRect();
    m_layout = layout;
    MoveWindow(CRect(old.TopLeft(), layout.window));
    FollowMainWindow();
    for (LampPage* page : {static_cast<LampPage*>(&m_lines), static_cast<LampPage*>(&m_keys)}) page->Place(layout);
    AddButtons();
    Invalidate();
}

void CESBLFMain::OnPaint() {
    CPaintDC dc(this);
    dc.FillSolidRect(m_layout.band, palette::blue);
    if (m_icon && !IsBar()) DrawTransparentBitmap(dc, m_icon.get(), PixelRect(3, 2, 32, 32));
    m_buttons.Draw(dc);
}

LRESULT CESBLFMain::OnHitTest(CPoint screen) {
    ScreenToClient(screen);
    return m_layout.band.PtInRect(screen) && m_buttons.At(screen) == ImageButtons::none ? HTCAPTION : HTCLIENT;
}

BOOL CESBLFMain::PreTranslateMessage(MSG* message) {
    if (message->hwnd == m_hWnd) m_tips.RelayEvent(message);
    return CWnd::PreTranslateMessage(message);
}

void CESBLFMain::Take(const TrReply& event) {
    m_lines.Take(event);
    if (event.Code() != trevent::otherLineChanged) m_keys.Take(event);
}

void CESBLFMain::Refresh() {
    if (!m_showsKeys)
        m_lines.Refresh();
    else if (!IsBar())
        m_keys.Refresh();
}

void CESBLFMain::ShowPage(bool showsKeys) {
    m_showsKeys = showsKeys;
    m_lines.ShowWindow(showsKeys ? SW_HIDE : SW_SHOW);
    m_keys.ShowWindow(showsKeys ? SW_SHOW : SW_HIDE);
    ShowStates();
}

void CESBLFMain::OnSecond() {
    if (GetBlfEmptyState() || (IsBar() && m_showsKeys)) return;
    const auto news = m_away.Look(GetBLFEmptyTime(GetMainID()), GetIdleSeconds());
    if (news) ReportPresence(*news);
}

void CESBLFMain::ReportPresence(AwayWatch::News news) {
    constexpr WPARAM showPresence = 2;
    constexpr LPARAM atWork = 1, away = 10;
    const bool isAway = news == AwayWatch::News::Away;
    const _ESUserInfo user = MainUser();
    TrRequest report = LampOptionsRequest(user, "2", "1", m_hWnd);
    report.Text(tr3039::label, "사용자상태").Text(tr3039::presence, isAway ? "10000" : "00000").Text(tr3039::style, "0");
    Send(report, isAway ? "10000" : "");
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_BLF_PANEL, showPresence, isAway ? away : atWork);
}

void CESBLFMain::SendOptions(const char* why) {
    TrRequest report = LampOptionsRequest(MainUser(), "2", "2", m_hWnd);
    report.Text(tr3039::style, "0");
    LampOptions::Kept().Write(report);
    Send(report, why);
}

// All reports of a bar have the same label; the server tells them apart by the first letter of why they are sent.
void CESBLFMain::Send(TrRequest report, const char* why) {
    if (IsBar()) report.Text(tr3039::label, "사용자 상태").Text(tr3039::style, why);
    report.Send(GetMainID());
}

void CESBLFMain::OnOptions(const TrReply& reply) {
    if (reply.Failed())
        ShowMessage(0, "미르담 설정을 저장하지 못했습니다.\n" + reply.ErrorText(), m_hWnd, "", MB_OK);
    else if (reply.Text(tr3039::subject) == "2")
        LampOptions::Read(reply).Keep();
}
