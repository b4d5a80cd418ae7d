#include "controls/button/CClickpadCtrl.h"

#include "common/letterscale.h"

#include <utility>

const MessageTable& CClickpadCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_ERASEBKGND, &CClickpadCtrl::OnEraseBackground)
                                          .On(WM_PAINT, &CClickpadCtrl::OnPaint)
                                          .On(WM_LBUTTONDOWN, &CClickpadCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CClickpadCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CClickpadCtrl::OnLButtonUp)
                                          .On(WM_MOUSEMOVE, &CClickpadCtrl::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CClickpadCtrl::OnMouseLeave)
                                          .On(WM_RBUTTONDOWN, &CClickpadCtrl::OnRButtonDown)
                                          .On(WM_ENABLE, &CClickpadCtrl::OnEnable)
                                          .On(WM_SETFOCUS, &CClickpadCtrl::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CClickpadCtrl::OnKillFocus)
                                          .On(WM_KEYDOWN, &CClickpadCtrl::OnKeyDown)
                                          .On(WM_KEYUP, &CClickpadCtrl::OnKeyUp)
                                          .On(WM_CHAR, &CClickpadCtrl::OnChar)
                                          .On(WM_GETDLGCODE, &CClickpadCtrl::OnGetDlgCode)
                                          .On(WM_CONTROL_RESIZE, &CClickpadCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CClickpadCtrl::OnControlRepaint);
    return table;
}

CClickpadCtrl::~CClickpadCtrl() {
    DestroyWindow();
}

void CClickpadCtrl::PreSubclassWindow() {
    SaveLayoutRatio(this, m_owner);
    LoadSkin();
}

void CClickpadCtrl::LoadSkin() {
    constexpr std::array marks = {"check_chk.bmp", "check_unchk.bmp", "check_dis_chk.bmp", "check_dis_unchk.bmp",
                                  "radio_chk.bmp", "radio_unchk.bmp", "radio_dis_chk.bmp", "radio_dis_unchk.bmp"};
    for (std::size_t i = 0; i < marks.size(); ++i) m_marks[i].reset(ESGDIGetBitmap(ImageBesideLetters(*this, marks[i])));
    constexpr std::array corners = {"lt", "rt", "rb", "lb"};
    for (std::size_t i = 0; i < corners.size(); ++i) {
        m_corners[i].reset(ESGDIGetBitmap(ImageBesideLetters(*this, CString::Formatted("flatbtn_%s_default.bmp", corners[i]))));
        m_activeCorners[i].reset(ESGDIGetBitmap(ImageBesideLetters(*this, CString::Formatted("flatbtn_%s_over.bmp", corners[i]))));
    }
}

// Settings

int CClickpadCtrl::SetStyle(short style, int option) {
    m_style = style;
    m_option = option;
    if (IsPush()) return style;
    m_border = NoBorder;
    return 0;
}

int CClickpadCtrl::SetCaption(const char* text, BOOL redraw) {
    m_caption = text;
    return redraw ? Redraw() : m_hWnd != nullptr;
}

int CClickpadCtrl::SetPictures(const char* base, BOOL fitWindow, BOOL redraw) {
    RemovePictures();
    if (!base || !*base) return 0;
    constexpr std::array endings = {"_f", "_u", "_d", "_x", "_o"};
    CSize largest;
    for (std::size_t i = 0; i < endings.size(); ++i) {
        m_pictures[i].reset(ESGDIGetBitmap(CString::Formatted("%s%s.Bmp", base, endings[i])));
        BITMAP size;
        if (!m_pictures[i] || !m_pictures[i]->GetBitmap(&size)) continue;
        largest = {std::max(largest.cx, size.bmWidth), std::max(largest.cy, size.bmHeight)};
    }
    if (fitWindow && largest.cx > 0)
        SetWindowPos(nullptr, 0, 0, largest.cx, largest.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    return redraw ? Redraw() : m_hWnd != nullptr;
}

int CClickpadCtrl::SetPictures(const std::array<const char*, 5>& names, BOOL redraw) {
    RemovePictures();
    for (std::size_t i = 0; i < names.size(); ++i) {
        if (names[i] && *names[i]) m_pictures[i].reset(ESGDIGetBitmap(names[i]));
    }
    const auto first =
        std::find_if(m_pictures.begin(), m_pictures.end(), [](const SharedBitmap& picture) { return picture != nullptr; });
    BITMAP size;
    if (first != m_pictures.end() && (*first)->GetBitmap(&size))
        SetWindowPos(nullptr, 0, 0, size.bmWidth, size.bmHeight, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    return redraw ? Redraw() : m_hWnd != nullptr;
}

void CClickpadCtrl::RemovePictures() {
    m_pictures = {};
}

int CClickpadCtrl::SetShadow(BOOL shadow) {
    m_shadow = shadow;
    Invalidate();
    return 1;
}

int CClickpadCtrl::SetBackColours(Colours colours, BOOL redraw) {
    m_backColours = colours;
    return redraw ? Redraw() : m_hWnd != nullptr;
}

int CClickpadCtrl::SetTextColours(Colours colours, BOOL redraw) {
    m_textColours = colours;
    return redraw ? Redraw() : m_hWnd != nullptr;
}

int CClickpadCtrl::SetFlatDown(COLORREF colour, int mode) {
    m_flatDownColour = colour;
    m_flatDownMode = mode;
    Redraw();
    return 1;
}

int CClickpadCtrl::SetChecked(BOOL checked) {
    if (IsPush()) return m_style;
    m_isChecked = checked != 0;
    return Redraw();
}

int CClickpadCtrl::Enable(BOOL enable) {
    EnableWindow(enable);
    return 1;
}

int CClickpadCtrl::SetTip(const char* text) {
    m_tipText = text;
    if (m_tipText.IsEmpty()) {
        m_tip.DestroyWindow();
        return 0;
    }
    if (m_tip.m_hWnd) {
        m_tip.UpdateTipText(m_tipText, this);
        return 0;
    }
    return m_hWnd && m_tip.Open(this, m_tipText);
}

// What the user does

void CClickpadCtrl::Tell(UINT message) {
    if (CWnd* parent = GetParent())
        parent->PostMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), reinterpret_cast<LPARAM>(m_hWnd));
}

void CClickpadCtrl::Choose() {
    if (m_style == CheckButton) m_isChecked = !m_isChecked;
    if (m_style == RadioButton) m_isChecked = TRUE;
}

void CClickpadCtrl::OnLButtonDown(UINT, CPoint point) {
    if (!IsWindowEnabled() || !IsInside(point)) {
        if (GetCapture() == this) ReleaseCapture();
        return;
    }
    if (m_style == RadioButton && m_isChecked) {
        if (GetFocus() != this) SetFocus();
        return;
    }
    SetFocus();
    m_mouse = Mouse::PressedInside;
    m_isEngaged = true;
    Redraw();
    Tell(WM_BUTTON_PRESS);
    SetCapture();
}

void CClickpadCtrl::OnLButtonUp(UINT, CPoint point) {
    if (GetCapture() == this) ReleaseCapture();
    if (!IsWindowEnabled() || (m_mouse != Mouse::PressedInside && m_mouse != Mouse::PressedOutside)) return;
    const bool isClick = IsInside(point);
    m_mouse = isClick ? Mouse::ReleasedInside : Mouse::ReleasedOutside;
    m_isEngaged = isClick;
    if (isClick) Choose();
    Redraw();
    if (!isClick) return;
    Tell(WM_BUTTON_RELEASE);
    Tell(WM_BUTTON_CLICK);
}

void CClickpadCtrl::OnMouseMove(UINT keys, CPoint point) {
    const Mouse before = m_mouse;
    const bool isInside = IsInside(point), isHeld = keys & MK_LBUTTON;
    const bool isFree = before == Mouse::ReleasedInside || before == Mouse::ReleasedOutside || before == Mouse::Gone;
    if (isInside && isFree) m_mouse = Mouse::Over;
    if (!isInside && isHeld && before == Mouse::PressedInside) m_mouse = Mouse::PressedOutside;
    if (isInside && isHeld && before == Mouse::PressedOutside) m_mouse = Mouse::PressedInside;
    if (m_mouse != before) Redraw();

    if (!IsTrackingMouse()) {
        TrackMouseLeave(this);
        if (!m_tipText.IsEmpty() && !m_tip.m_hWnd) m_tip.Open(this, m_tipText);
    }
    if (!m_tip.m_hWnd) return;
    const MSG moved{m_hWnd, WM_MOUSEMOVE, keys, MAKELONG(point.x, point.y), 0, GetCursorPos()};
    m_tip.RelayEvent(&moved);
}

void CClickpadCtrl::OnMouseLeave() {
    ForgetMouse();
    if (IsPush() || m_mouse == Mouse::Over) m_mouse = Mouse::Gone;
    Redraw();
    m_tip.DestroyWindow();
}

// A disabled button does not hear that the pointer has gone.
void CClickpadCtrl::OnEnable() {
    m_mouse = Mouse::Gone;
    Redraw();
}

void CClickpadCtrl::OnSetFocus() {
    m_isEngaged = true;
    Redraw();
    Tell(WM_BUTTON_SETFOCUS);
}

void CClickpadCtrl::OnKillFocus() {
    m_isEngaged = false;
    m_mouse = Mouse::Gone;
    m_heldKey = 0;
    Redraw();
    Tell(WM_BUTTON_KILLFOCUS);
}

void CClickpadCtrl::OnKeyDown(WPARAM key, LPARAM details) {
    if (!IsWindowEnabled()) return;
    const bool isRepeated = std::exchange(m_heldKey, key) == key;
    if (isRepeated || (key != VK_TAB && key != VK_RETURN && key != VK_SPACE)) return PassKeyOn(WM_KEYDOWN, key, details);
    if (key == VK_TAB) {
        m_heldKey = 0;
        if (CWnd* parent = GetParent()) parent->PostMessage(WM_NEXTDLGCTL, IsKeyDown(VK_SHIFT));
        return;
    }
    m_mouse = Mouse::PressedInside;
    Choose();
    Redraw();
    Tell(WM_BUTTON_CLICK);
}

void CClickpadCtrl::OnKeyUp(WPARAM key, LPARAM details) {
    if (!IsWindowEnabled()) return;
    if (m_mouse == Mouse::PressedInside) m_mouse = Mouse::ReleasedInside;
    if (key == m_heldKey) m_heldKey = 0;
    if (key == VK_RETURN || key == VK_SPACE) Redraw();
    PassKeyOn(WM_KEYUP, key, details);
}

// Keys that mean nothing to a button may mean something to the window that the dialog belongs to.
void CClickpadCtrl::PassKeyOn(UINT message, WPARAM wParam, LPARAM lParam) {
    const CWnd* parent = GetParent();
    if (CWnd* owner = parent ? parent->GetParent() : nullptr) owner->PostMessage(message, wParam, lParam);
}

LRESULT CClickpadCtrl::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    Invalidate();
    return 1;
}

LRESULT CClickpadCtrl::OnControlRepaint() {
    Redraw();
    return 0;
}
