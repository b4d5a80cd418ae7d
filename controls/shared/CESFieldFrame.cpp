#include "controls/shared/CESFieldFrame.h"

#include "controls/shared/notifications.h"

#include <ranges>

const MessageTable& CESFieldFrame::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_NCCALCSIZE, &CESFieldFrame::OnNcCalcSize)
                                          .On(WM_NCPAINT, &CESFieldFrame::OnNcPaint)
                                          .On(WM_ERASEBKGND, &CESFieldFrame::OnEraseBackground)
                                          .On(WM_PAINT, &CESFieldFrame::OnPaint)
                                          .On(WM_SIZE, &CESFieldFrame::OnSize)
                                          .On(EM_SETSEL, &CESFieldFrame::OnSelect)
                                          .On(WM_ENABLE, &CESFieldFrame::OnEnable)
                                          .On(WM_CONTROL_RESIZE, &CESFieldFrame::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CESFieldFrame::OnControlRepaint)
                                          .On(WM_MOUSEMOVE, &CESFieldFrame::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CESFieldFrame::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CESFieldFrame::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CESFieldFrame::OnLButtonDblClk)
                                          .On(WM_LBUTTONUP, &CESFieldFrame::OnLButtonUp);
    return table;
}

void CESFieldFrame::PreSubclassWindow() {
    ModifyStyle(0, WS_CLIPCHILDREN);
    BuildParts();
    ShowEnabled(IsWindowEnabled());
    Layout();
    SaveLayoutRatio(this, m_owner);
}

// Messages

LRESULT CESFieldFrame::Notify(UINT message, LPARAM lParam) {
    return IsWindow(m_owner->GetSafeHwnd()) ? m_owner->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), lParam) : 0;
}

void CESFieldFrame::LeaveByTab() {
    m_owner->PostMessage(WM_NEXTDLGCTL, IsKeyDown(VK_SHIFT) ? 1 : 0);
}

void CESFieldFrame::TellFocus(HWND from) {
    Notify(WM_FIELD_SETFOCUS, reinterpret_cast<LPARAM>(from ? FromHandle(from) : nullptr));
}

void CESFieldFrame::TellFocusLost() {
    Notify(WM_FIELD_KILLFOCUS);
}

BOOL CESFieldFrame::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_ESCAPE) return CWnd::PreTranslateMessage(message);
    if (!OnEscape()) GetParent()->PostMessage(WM_KEYDOWN, VK_ESCAPE, message->lParam);
    return TRUE;
}

// Layout and looks

void CESFieldFrame::MakeButtons(std::initializer_list<ButtonSkin> skins, bool stretch) {
    for (const ButtonSkin& skin : skins) {
        auto& button = m_buttons.emplace_back(std::make_unique<CESImgBtnObj>(skin.id, stretch));
        button->LoadImages(*this, skin.normal, skin.pressed, skin.hover, "");
    }
}

void CESFieldFrame::Layout() {
    if (!GetEdit()->m_hWnd) return;
    PlaceButtons();
    PlaceEdit();
    Invalidate(FALSE);
}

void CESFieldFrame::PlaceButtons() {
    const CRect client = GetClientRect();
    int right = client.right + 1;
    for (const auto& button : m_buttons | std::views::reverse) {
        const int width = button->GetSize().cx;
        CRect& place = button->m_rect = client;
        if (button->m_id == PreviousDayButton) {
            place.right = client.left + width;
            continue;
        }
        place.right = button->m_id == NextDayButton ? client.right : right;
        place.left = place.right - width;
        if (button->m_id == SpinUpButton) place.bottom -= client.Height() / 2;
        if (button->m_id == SpinDownButton)
            place.top = client.Height() / 2;
        else
            right = place.left + 1;
    }
    m_leftOfButtons = right - 1;
}

void CESFieldFrame::ApplyFont() {
    if (!GetEdit()->m_hWnd) return;
    GetEdit()->SetFont(GetEditFont());
    Layout();
}

void CESFieldFrame::OnNcCalcSize(NCCALCSIZE_PARAMS& sizes) {
    CRect client = sizes.rgrc[0];
    client.DeflateRect(1, 1);
    sizes.rgrc[0] = client;
}

void CESFieldFrame::OnNcPaint() {
    CWindowDC dc(this);
    dc.Draw3dRect(CRect(CPoint(), GetWindowRect().Size()), BorderColor(), BorderColor());
}

void CESFieldFrame::OnPaint() {
    if (GetEdit()->GetFont() != GetEditFont()) ApplyFont();  // the parent has new fonts
    CPaintDC dc(this);
    dc.FillSolidRect(GetClientRect(), BackColor());
    DrawText(dc);
    for (const auto& button : m_buttons)
        button->Draw(dc, button->m_id == m_pressed ? CESImgBtnObj::Pressed
                         : button->m_id == m_hover ? CESImgBtnObj::Hover
                                                   : CESImgBtnObj::Normal);
}

void CESFieldFrame::Redraw() {
    RedrawWindow();
}

void CESFieldFrame::OnEnable() {
    Default();
    OnControlRepaint();
}

void CESFieldFrame::OnControlRepaint() {
    ShowEnabled(IsWindowEnabled());  // takes the colours anew
    Redraw();
}

LRESULT CESFieldFrame::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    ApplyFont();
    Redraw();
    return 1;
}

// Buttons

int CESFieldFrame::HitButton(CPoint point) const {
    for (const auto& button : m_buttons)
        if (button->m_rect.PtInRect(point)) return button->m_id;
    return NoButton;
}

void CESFieldFrame::OnMouseMove(UINT keys, CPoint point) {
    Default();
    if (!IsTrackingMouse()) TrackMouseLeave(this);
    if (keys == MK_LBUTTON || m_hover == HitButton(point)) return;
    m_hover = HitButton(point);
    Invalidate(FALSE);
}

void CESFieldFrame::OnMouseLeave() {
    ForgetMouse();
    ReleaseButtons();
}

void CESFieldFrame::ReleaseButtons() {
    m_hover = m_pressed = NoButton;
    m_isPressing = false;
    Invalidate(FALSE);
}

void CESFieldFrame::OnLButtonDown(UINT keys, CPoint point) {
    OnLButtonDblClk(keys, point);
    SetFocus();
}

void CESFieldFrame::OnLButtonDblClk(UINT, CPoint point) {
    m_isPressing = true;
    m_hover = m_pressed = HitButton(point);
    Invalidate(FALSE);
}

void CESFieldFrame::OnLButtonUp(UINT, CPoint point) {
    const bool isClick = m_isPressing && HitButton(point) == m_pressed;
    const int clicked = m_pressed;
    ReleaseButtons();
    if (isClick) OnButton(clicked);
}
