#include "uibase/alert/AlertWindow.h"

#include "common/palette.h"
#include "common/screen.h"
#include "store/options/recording.h"
#include "store/users.h"

#include <algorithm>
#include <utility>

using namespace alertlook;

namespace {

constexpr TimerId endTimer = 1;
constexpr UINT second = 1000;
constexpr COLORREF white = RGB(255, 255, 255);

}  // namespace

CMyImgSet AlertButtonImages(const char* name) {
    const auto file = [name](const char* state) { return ImageForScreen(CString::Formatted("alert_%s_%s.bmp", name, state)); };
    CMyImgSet images;
    images.LoadButtonImages(file("u"), file("d"), file("o"), "");
    return images;
}

const MessageTable& AlertWindow::Table() {
    using C = AlertWindow;
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_ERASEBKGND, &C::OnEraseBkgnd)
                                          .On(WM_TIMER, endTimer, &C::OnTime)
                                          .On(WM_MOUSEMOVE, &C::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &C::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &C::OnPress)
                                          .On(WM_LBUTTONDBLCLK, &C::OnSecondPress)
                                          .On(WM_LBUTTONUP, &C::OnRelease);
    return table;
}

AlertWindow::AlertWindow(const AlertFonts& fonts) : m_fonts(fonts) {
    CreateEx(WS_EX_TOPMOST | WS_EX_NOACTIVATE, "Alert", "", WS_POPUP, Scaled(0, 0, m_look.width, m_look.height), nullptr);
}

void AlertWindow::Begin(char size) {
    m_look = AlertLookFor(size);
    m_isMoved = false;
    MoveWindow(Scaled(0, 0, m_look.width, m_look.height), FALSE);
}

void AlertWindow::ShowAt(AlertPlace place) {
    m_place = place;
    const CPoint free = MakeRoomForAlert(place, *this);
    SetWindowPos(&wndTopMost, free.x, free.y, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
    UpdateWindow();  // before anything else that the event causes
}

void AlertWindow::StepAside() {
    const std::optional<CPoint> free = m_isMoved ? std::nullopt : PlaceBesideButtons(m_place, *this);
    if (free) SetWindowPos(nullptr, free->x, free->y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void AlertWindow::Leave() {
    KillTimer(endTimer);
    ShowWindow(SW_HIDE);
    SetWindowText("");  // not sooner: task bars call a window without a name by its program's
}

void AlertWindow::StayFor(int seconds) {
    KillTimer(endTimer);
    if (seconds != untilClosed) SetTimer(endTimer, static_cast<UINT>(seconds) * second);
}

// Not while the user points at it.
void AlertWindow::OnTime() {
    if (CRect(GetWindowRect()).PtInRect(GetCursorPos())) {
        SetTimer(endTimer, second);
        return;
    }
    CloseAsUser();
}

void AlertWindow::ClearButtons() {
    m_buttons.clear();
    m_hovered = m_down = -1;
}

void AlertWindow::Place(int button, const CMyImgSet& images, const CRect& rect) {
    Button& added = m_buttons.emplace_back(button);
    added.face.SetImages(images);
    added.face.rect = rect;
}

void AlertWindow::AddButton(int button, const CMyImgSet& images) {
    PlaceInRow(button, images, margin + static_cast<int>(m_buttons.size()) * (buttonWidth + gap));
}

void AlertWindow::AddLastButton(int button, const CMyImgSet& images) {
    PlaceInRow(button, images, m_look.width - margin - buttonWidth);
}

void AlertWindow::PlaceInRow(int button, const CMyImgSet& images, int left) {
    Place(button, images, Scaled(left, m_look.height - margin + 2 - buttonHeight, buttonWidth, buttonHeight));
}

void AlertWindow::AddCloseButton(int button, const CMyImgSet& images) {
    const int inset = (m_look.band - closeSize) / 2;
    m_closeButton = button;
    Place(button, images, Scaled(m_look.width - inset - closeSize, inset, closeSize, closeSize));
}

int AlertWindow::ButtonAt(CPoint place) const {
    const auto found = std::ranges::find_if(m_buttons, [&](const Button& button) { return button.face.rect.PtInRect(place); });
    return found == m_buttons.end() ? -1 : static_cast<int>(found - m_buttons.begin());
}

void AlertWindow::OnMouseMove(UINT, CPoint place) {
    if (GetCapture() == this) return Drag();
    TrackMouseEvent(TME_LEAVE);
    if (std::exchange(m_hovered, ButtonAt(place)) != ButtonAt(place)) Invalidate();
}

void AlertWindow::OnMouseLeave() {
    m_hovered = -1;  // a button that is down stays so: window managers take the pointer for a moment when they see a press
    Invalidate();
}

void AlertWindow::OnPress(UINT, CPoint place) {
    m_down = ButtonAt(place);
    if (m_down >= 0) m_lastPressed = m_buttons[m_down].number;
    const bool isMovable = GetPopupPosi(GetMainID()) == 1;
    if (m_down < 0 && isMovable) {
        SetCapture();
        m_grip = place;
    }
    Invalidate();
}

// A double click is meant for one button, also when another has taken its place meanwhile.
void AlertWindow::OnSecondPress(UINT keys, CPoint place) {
    const int button = ButtonAt(place);
    if (button < 0 || m_buttons[button].number == m_lastPressed) OnPress(keys, place);
}

void AlertWindow::Drag() {
    m_isMoved = true;
    const CPoint pointer = GetCursorPos();  // the window has moved since the message was sent
    SetWindowPos(nullptr, pointer.x - m_grip.x, pointer.y - m_grip.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void AlertWindow::OnRelease(UINT, CPoint place) {
    if (GetCapture() == this) ReleaseCapture();
    const int pressed = std::exchange(m_down, -1);
    Invalidate();
    if (pressed >= 0 && pressed == ButtonAt(place)) Press(m_buttons[pressed].number);
}

void AlertWindow::OnPaint() {
    CPaintDC dc(this);
    const CRect all = GetClientRect();
    dc.FillSolidRect(all, white);
    dc.SetBkMode(TRANSPARENT);
    DrawBand(dc);
    dc.SetTextColor(palette::ink);
    constexpr int gapBelowBand = 10;
    DrawContent(dc, Scaled(margin, m_look.band + gapBelowBand, m_look.width - 2 * margin,
                           m_look.height - m_look.band - gapBelowBand - margin - buttonHeight));
    dc.Draw3dRect(all, Colour(), Colour());
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        const bool isHovered = static_cast<int>(i) == m_hovered, isDown = static_cast<int>(i) == m_down;
        m_buttons[i].face.Draw(dc, isHovered && isDown ? CMyImgBtn::Down : isHovered ? CMyImgBtn::Hover : CMyImgBtn::Normal);
    }
}

void AlertWindow::DrawBand(CDC& dc) const {
    CRect band = Scaled(0, 0, m_look.width, m_look.band);
    dc.FillSolidRect(band, Colour());
    dc.SetTextColor(white);
    band.left += Scaled(margin);
    band.right -= Scaled(m_look.band);
    {
        const Selected font(dc, m_fonts.Font(10, FW_SEMIBOLD));
        dc.DrawText(Title(), &band, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
        band.left += dc.GetTextExtent(Title()).cx + Scaled(margin);
    }
    const Selected font(dc, m_fonts.Font(9));
    dc.DrawText(Subject(), &band, DT_SINGLELINE | DT_VCENTER | DT_RIGHT | DT_NOPREFIX | DT_END_ELLIPSIS);
}

int AlertWindow::DrawFitting(CDC& dc, const CString& text, CRect place, int points) const {
    constexpr int smallest = 9;
    const Selected font(dc, m_fonts.Font(points, FW_BOLD));
    while (points > smallest && dc.GetTextExtent(text).cx > place.Width()) dc.SelectObject(m_fonts.Font(--points, FW_BOLD));
    return place.top + dc.DrawText(text, &place, DT_WORDBREAK | DT_NOPREFIX);
}
