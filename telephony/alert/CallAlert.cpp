#include "telephony/alert/CallAlert.h"

#include "store/Ledgerbase.h"
#include "telephony/alert/AlertLook.h"
#include "transactions/customers.h"
#include "transactions/TrRequest.h"

#include <algorithm>
#include <utility>

using namespace alertlook;

namespace {

using Phase = LineEvent::Phase;

constexpr TimerId endTimer = 1;
constexpr int untilClosed = 99;
constexpr UINT second = 1000;

}  // namespace

const MessageTable& CallAlert::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CallAlert::OnPaint)
                                          .On(WM_ERASEBKGND, &CallAlert::OnEraseBkgnd)
                                          .On(WM_SERVER_REPLY, 2012, &CallAlert::OnCustomer)
                                          .On(WM_TIMER, endTimer, &CallAlert::OnTime)
                                          .On(WM_MOUSEMOVE, &CallAlert::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CallAlert::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CallAlert::OnPress)
                                          .On(WM_LBUTTONDBLCLK, &CallAlert::OnPress)
                                          .On(WM_LBUTTONUP, &CallAlert::OnRelease);
    return table;
}

CallAlert::CallAlert(const AlertSkin& skin, Pressed pressed)
    : m_skin(skin), m_pressed(std::move(pressed)), m_look(AlertLookFor('L')) {
    CreateEx(WS_EX_TOPMOST | WS_EX_NOACTIVATE, "", "", WS_POPUP, Scaled(0, 0, m_look.width, m_look.height), nullptr);
}

void CallAlert::Open(const AlertedCall& call) {
    m_call = call;
    m_look = AlertLookFor(static_cast<char>(GetReceptionSize(call.userId)));
    m_isMoved = false;
    MoveWindow(Scaled(0, 0, m_look.width, m_look.height), FALSE);
    Change(call.phase);
    AskForCustomer();
}

void CallAlert::Close() {
    m_call = {};
    KillTimer(endTimer);
    SetWindowText("");
    ShowWindow(SW_HIDE);
}

void CallAlert::AskForCustomer() {
    if (m_call.customerKey.IsEmpty()) return;
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, m_call.customerKey).Text(tr2012::companyId, GetCompanyID());
    request.Send(m_call.userId);
}

void CallAlert::OnCustomer(const TrReply& card) {
    if (card.Failed() || card.Text(tr2012::customerKey) != m_call.customerKey) return;  // that of the call before
    m_call.name = card.Text(tr2012::name);
    m_call.details = card.Text(tr2012::companyName);
    const CString memo = card.Text(tr2012::memo);
    if (!m_call.details.IsEmpty() && !memo.IsEmpty()) m_call.details += "\n";
    m_call.details += memo;
    Invalidate();
}

void CallAlert::Change(Phase phase) {
    m_call.phase = phase;
    SetWindowText(Title());
    OfferButtons();
    StayAWhile();
    Invalidate();
}

void CallAlert::StayAWhile() {
    const int seconds = GetReceptionDelayTime(m_call.userId);
    if (seconds != untilClosed) SetTimer(endTimer, static_cast<UINT>(seconds) * second);
}

// Not while the user points at it.
void CallAlert::OnTime() {
    if (CRect(GetWindowRect()).PtInRect(GetCursorPos())) {
        SetTimer(endTimer, second);
        return;
    }
    m_pressed(m_call, AlertSkin::Close);
}

void CallAlert::ShowAt(CPoint place) {
    constexpr UINT flags = SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW;
    SetWindowPos(&wndTopMost, place.x, place.y, 0, 0, m_isMoved ? flags | SWP_NOMOVE : flags);
    UpdateWindow();  // before anything else that the event causes
}

void CallAlert::OfferButtons() {
    m_buttons.clear();
    m_hovered = m_down = -1;
    const bool hasTelephony = ZlIsConnected(m_call.line);
    switch (m_call.phase) {
        case Phase::Over: AddButton(AlertSkin::Dial); break;
        case Phase::Held:
        case Phase::Talks:
            if (!hasTelephony) break;
            AddButton(m_call.phase == Phase::Held ? AlertSkin::Unhold : AlertSkin::Hold);
            AddButton(AlertSkin::HangUp);
            break;
        default:
            if (hasTelephony) AddButton(AlertSkin::Answer);
            if (hasTelephony) AddButton(AlertSkin::HangUp);
            if (!m_call.IsOwn() && ZlIsConnected(m_call.userId)) AddButton(AlertSkin::Pickup);
    }
    AddButton(AlertSkin::Message);
    AddButton(AlertSkin::Card);
    AddButton(AlertSkin::Close);
}

void CallAlert::AddButton(AlertSkin::Button kind) {
    Button& button = m_buttons.emplace_back(kind);
    button.face.SetImages(m_skin[kind]);
    if (kind == AlertSkin::Close) {
        const int inset = (m_look.band - closeSize) / 2;
        button.face.rect = Scaled(m_look.width - inset - closeSize, inset, closeSize, closeSize);
        return;
    }
    const int place = static_cast<int>(m_buttons.size()) - 1;
    button.face.rect =
        Scaled(margin + place * (buttonWidth + gap), m_look.height - margin + 2 - buttonHeight, buttonWidth, buttonHeight);
}

int CallAlert::ButtonAt(CPoint place) const {
    const auto found = std::ranges::find_if(m_buttons, [&](const Button& button) { return button.face.rect.PtInRect(place); });
    return found == m_buttons.end() ? -1 : static_cast<int>(found - m_buttons.begin());
}

void CallAlert::OnMouseMove(UINT, CPoint place) {
    if (GetCapture() == this) return Drag(place);
    TrackMouseEvent(TME_LEAVE);
    if (std::exchange(m_hovered, ButtonAt(place)) != ButtonAt(place)) Invalidate();
}

void CallAlert::OnMouseLeave() {
    m_hovered = -1;  // a button that is down stays so: window managers take the pointer for a moment when they see a press
    Invalidate();
}

void CallAlert::OnPress(UINT, CPoint place) {
    m_down = ButtonAt(place);
    const bool isMovable = GetPopupPosi(GetMainID()) == 1;
    if (m_down < 0 && isMovable) {
        SetCapture();
        m_grip = place;
    }
    Invalidate();
}

void CallAlert::Drag(CPoint place) {
    m_isMoved = true;
    const CRect old = GetWindowRect();
    SetWindowPos(nullptr, old.left + place.x - m_grip.x, old.top + place.y - m_grip.y, 0, 0,
                 SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void CallAlert::OnRelease(UINT, CPoint place) {
    if (GetCapture() == this) ReleaseCapture();
    const int pressed = std::exchange(m_down, -1);
    Invalidate();
    if (pressed >= 0 && pressed == ButtonAt(place)) m_pressed(m_call, m_buttons[static_cast<std::size_t>(pressed)].kind);
}
