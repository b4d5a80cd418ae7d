#include "telephony/alert/CallAlert.h"

#include "common/screen.h"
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
constexpr const char* buttonNames[] = {"answer", "hangup", "hold", "unhold", "pickup", "call", "message", "card", "close"};

}  // namespace

const MessageTable& CallAlert::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CallAlert::OnPaint)
                                          .On(WM_ERASEBKGND, &CallAlert::OnEraseBkgnd)
                                          .On(WM_SERVER_REPLY, 2012, &CallAlert::OnCustomer)
                                          .On(WM_TIMER, endTimer, &CallAlert::OnTime)
                                          .On(WM_NCHITTEST, &CallAlert::OnHitTest)
                                          .On(WM_EXITSIZEMOVE, &CallAlert::OnMoved)
                                          .On(WM_MOUSEMOVE, &CallAlert::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CallAlert::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CallAlert::OnPress)
                                          .On(WM_LBUTTONDBLCLK, &CallAlert::OnPress)
                                          .On(WM_LBUTTONUP, &CallAlert::OnRelease);
    return table;
}

CallAlert::CallAlert(const AlertedCall& call, Pressed pressed)
    : m_call(call), m_pressed(std::move(pressed)), m_look(AlertLookFor(static_cast<char>(GetReceptionSize(call.userId)))) {
    constexpr DWORD floating = WS_EX_TOOLWINDOW | WS_EX_TOPMOST | WS_EX_NOACTIVATE;
    CreateEx(floating, "", Title(), WS_POPUP, Scaled(0, 0, m_look.width, m_look.height), nullptr);
    OfferButtons();
    AskForCustomer();
    StayAWhile();
}

void CallAlert::AskForCustomer() {
    if (m_call.customerKey.IsEmpty()) return;
    TrRequest request(2012, tr2012::length, m_hWnd);
    request.Text(tr2012::modeNumber, "001").Text(tr2012::mode, "1");
    request.Text(tr2012::customerKey, m_call.customerKey).Text(tr2012::companyId, GetCompanyID());
    request.Send(m_call.userId);
}

void CallAlert::OnCustomer(const TrReply& card) {
    if (card.Failed()) return;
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
    Press(Close);
}

void CallAlert::Press(Action action) {
    const Pressed pressed = m_pressed;
    const AlertedCall call = m_call;
    pressed(call, action);  // this may be gone now
}

void CallAlert::ShowAt(CPoint place) {
    constexpr UINT flags = SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW;
    SetWindowPos(&wndTopMost, place.x, place.y, 0, 0, m_isMoved ? flags | SWP_NOMOVE : flags);
}

void CallAlert::OfferButtons() {
    m_buttons.clear();
    m_hovered = m_down = -1;
    const bool hasTelephony = ZlIsConnected(m_call.line);
    switch (m_call.phase) {
        case Phase::Over: AddButton(Dial); break;
        case Phase::Held:
        case Phase::Talks:
            if (!hasTelephony) break;
            AddButton(m_call.phase == Phase::Held ? Unhold : Hold);
            AddButton(HangUp);
            break;
        default:
            if (hasTelephony) AddButton(Answer);
            if (hasTelephony) AddButton(HangUp);
            if (!m_call.IsOwn() && ZlIsConnected(m_call.userId)) AddButton(Pickup);
    }
    AddButton(Message);
    AddButton(Card);
    AddButton(Close);
}

void CallAlert::AddButton(Action action) {
    Button& button = m_buttons.emplace_back(action);
    const auto file = [&](const char* state) {
        return ImageForScreen(CString::Formatted("alert_%s_%s.bmp", buttonNames[action], state));
    };
    button.images.LoadButtonImages(file("u"), file("d"), file("o"), "");
    button.face.SetImages(button.images);
    if (action == Close) {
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

// Where the user's settings allow it, the pop-up is moved like a window by its caption.
LRESULT CallAlert::OnHitTest(CPoint screen) {
    ScreenToClient(screen);
    return GetPopupPosi(GetMainID()) == 1 && ButtonAt(screen) < 0 ? HTCAPTION : HTCLIENT;
}

void CallAlert::OnMouseMove(UINT, CPoint place) {
    TrackMouseEvent(TME_LEAVE);
    if (std::exchange(m_hovered, ButtonAt(place)) != ButtonAt(place)) Invalidate();
}

void CallAlert::OnMouseLeave() {
    m_hovered = m_down = -1;
    Invalidate();
}

void CallAlert::OnPress(UINT, CPoint place) {
    m_down = ButtonAt(place);
    Invalidate();
}

void CallAlert::OnRelease(UINT, CPoint place) {
    const int pressed = std::exchange(m_down, -1);
    Invalidate();
    if (pressed >= 0 && pressed == ButtonAt(place)) Press(m_buttons[static_cast<std::size_t>(pressed)].action);
}
