/*
 * Shows a short text near the pointer once it has rested on a tool, which is a window or a part of
 * one. RelayEvent finds the tool under a mouse move, keeps it in m_current and starts the delay;
 * when that ends, Show has Fit size, place and show the window. From then on one timer checks
 * whether the pointer has left and another ends the tip. Hide only takes the tip away, Rest also
 * keeps it from coming back on the same tool, and Pop forgets the tool, so that the next move
 * starts afresh.
 */
#include "platform/controls/CToolTipCtrl.h"

#include "platform/paint/CDC.h"

#include <algorithm>

namespace {

constexpr TimerId showTimer = 1, watchTimer = 2, endTimer = 3;
constexpr UINT watchTime = 100;
constexpr DWORD stillReading = 500;  // the next tip comes after the shorter delay
constexpr int belowPointer = 20;
constexpr int marginX = 6, marginY = 3;
constexpr UINT textFormat = DT_NOPREFIX | DT_EXPANDTABS;

}  // namespace

const MessageTable& CToolTipCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CToolTipCtrl::OnPaint)
                                          .On(WM_TIMER, showTimer, &CToolTipCtrl::Show)
                                          .On(WM_TIMER, watchTimer, &CToolTipCtrl::HideWhenLeft)
                                          .On(WM_TIMER, endTimer, &CToolTipCtrl::Rest);
    return table;
}

BOOL CToolTipCtrl::Create(CWnd* parent, DWORD style) {
    // The tip must stay out of the way of activation and mouse: HideWhenLeft looks for the window
    // under the pointer and would end the tip if it found the tip itself.
    constexpr DWORD floating = WS_EX_TOOLWINDOW | WS_EX_TOPMOST | WS_EX_NOACTIVATE | WS_EX_TRANSPARENT;
    return CreateEx(floating, "tooltips_class32", "", WS_POPUP | WS_DISABLED | style, CRect(), parent);
}

// The pointer leads into m_tools and holds only until a tool is added or removed.
CToolTipCtrl::Tool* CToolTipCtrl::Find(HWND window, UINT id) {
    const auto found =
        std::find_if(m_tools.begin(), m_tools.end(), [&](const Tool& tool) { return tool.window == window && tool.id == id; });
    return found == m_tools.end() ? nullptr : &*found;
}

// The point is in the window's client coordinates. Where areas overlap, the tool added first wins;
// a tool without an area covers the client area as it is at this moment.
CToolTipCtrl::Tool* CToolTipCtrl::ToolAt(HWND window, CPoint point) {
    const auto found = std::find_if(m_tools.begin(), m_tools.end(), [&](const Tool& tool) {
        return tool.window == window && tool.area.value_or(CWnd::FromHandle(window)->GetClientRect()).PtInRect(point);
    });
    return found == m_tools.end() ? nullptr : &*found;
}

BOOL CToolTipCtrl::AddTool(CWnd* window, const char* text, const RECT* area, UINT id) {
    if (!m_hWnd || !window || !window->m_hWnd) return FALSE;
    // Window and id together name a tool, so adding the same pair again replaces the old one and
    // ends its tip.
    DelTool(window, id);
    m_tools.push_back({window->m_hWnd, id, area ? std::optional<CRect>(*area) : std::nullopt, text});
    return TRUE;
}

void CToolTipCtrl::DelTool(CWnd* window, UINT id) {
    // Comes before the erasing, so that neither m_current nor a running timer is left over from a
    // tool that is gone.
    if (m_current == std::pair(window->m_hWnd, id)) Pop();
    std::erase_if(m_tools, [&](const Tool& tool) { return tool.window == window->m_hWnd && tool.id == id; });
}

void CToolTipCtrl::UpdateTipText(const char* text, CWnd* window, UINT id) {
    Tool* tool = Find(window->m_hWnd, id);
    if (!tool || tool->text == text) return;
    tool->text = text;
    // A tip that isn't showing needs no more than the stored text, as Show looks the tool up again
    // when the delay ends.
    if (!IsWindowVisible() || m_current != std::pair(tool->window, tool->id)) return;
    tool->text.IsEmpty() ? Hide() : Fit(*tool);
}

void CToolTipCtrl::Activate(BOOL active) {
    m_isActive = active != FALSE;
    if (!m_isActive) Pop();
}

void CToolTipCtrl::SetDelayTime(UINT which, int milliseconds) {
    switch (which) {
        case TTDT_INITIAL: m_initialDelay = milliseconds; break;
        case TTDT_RESHOW: m_reshowDelay = milliseconds; break;
        case TTDT_AUTOPOP: m_showTime = milliseconds; break;
        // One number sets all three in proportion: 500 gives 500 before the first tip, 100 before
        // the next and 5000 of showing, the same as the defaults.
        case TTDT_AUTOMATIC:
            m_initialDelay = milliseconds;
            m_reshowDelay = milliseconds / 5;
            m_showTime = milliseconds * 10;
            break;
    }
}

void CToolTipCtrl::SetMaxTipWidth(int pixels) {
    m_maximumWidth = pixels;
}

void CToolTipCtrl::SetTipBkColor(COLORREF colour) {
    m_backColour = colour;
    Invalidate();
}

void CToolTipCtrl::RelayEvent(const MSG* message) {
    if (!m_hWnd || !m_isActive) return;
    switch (message->message) {
        case WM_MOUSEMOVE: break;
        case WM_MOUSELEAVE: return Pop();
        case WM_LBUTTONDOWN:
        case WM_RBUTTONDOWN:
        case WM_MBUTTONDOWN:
        case WM_MOUSEWHEEL:
        // A click, the wheel or a key ends the tip but keeps m_current, so further moves on the
        // same tool don't bring it back.
        case WM_KEYDOWN: return Rest();
        default: return;
    }

    // The message has client coordinates, which ToolAt needs; only afterwards is the point turned
    // into the screen coordinates that m_pointer keeps.
    CPoint pointer(message->lParam);
    const Tool* tool = ToolAt(message->hwnd, pointer);
    if (!tool) return Pop();
    CWnd::FromHandle(message->hwnd)->ClientToScreen(pointer);
    const std::pair current(tool->window, tool->id);
    if (m_current != current) {
        Pop();
        // On the same tool, only a real move while no tip shows or rests goes on to restart the
        // delay. A repeated message with an unchanged position must not put the tip off.
        m_current = current;
    } else if (m_isResting || IsWindowVisible() || pointer == m_pointer) {
        return;
    }
    m_pointer = pointer;
    // 0 means that no tip has gone yet. The unsigned difference stays right when the tick count
    // wraps. If a tip went at 10000 and the pointer moves at 10300, 300 is below 500 and the
    // shorter delay applies; the same happens when the Pop above has just hidden the neighbour's
    // tip.
    const bool wasJustShown = m_hidden && GetTickCount() - m_hidden < stillReading;
    SetTimer(showTimer, static_cast<UINT>(wasJustShown ? m_reshowDelay : m_initialDelay));
}

void CToolTipCtrl::Show() {
    // Timers repeat, and this one is to fire once for each wait.
    KillTimer(showTimer);
    const Tool* tool = m_current ? Find(m_current->first, m_current->second) : nullptr;
    const bool isProgramInFront = GetForegroundWindow() || (GetStyle() & TTS_ALWAYSTIP);
    if (!tool || tool->text.IsEmpty() || !isProgramInFront) return;
    Fit(*tool);
    SetTimer(watchTimer, watchTime);
    SetTimer(endTimer, static_cast<UINT>(m_showTime));
}

CSize CToolTipCtrl::Measure(CDC& dc, const CString& text) const {
    CRect rect;
    dc.DrawText(text, &rect, textFormat | DT_CALCRECT);
    // A limit of 0 means none. With a limit of 200, a text 350 wide is measured again in a
    // rectangle 200 wide and grows downwards instead.
    if (m_maximumWidth > 0 && rect.Width() > m_maximumWidth) {
        rect = {0, 0, m_maximumWidth, 0};
        dc.DrawText(text, &rect, textFormat | DT_CALCRECT | DT_WORDBREAK);
    }
    return rect.Size();
}

// Below the pointer, or above it where the screen ends.
void CToolTipCtrl::Fit(const Tool& tool) {
    SetWindowText(tool.text);
    CClientDC dc(this);
    // The font has to be chosen before measuring, and OnPaint chooses the same one, or the text
    // wouldn't fit its window.
    if (CFont* font = GetFont()) dc.SelectObject(font);
    const CSize text = Measure(dc, tool.text);
    const CSize size(text.cx + 2 * marginX, text.cy + 2 * marginY);

    const CRect screen = GetWorkArea(m_pointer);
    // With a right edge at 1920 and a tip 300 wide, a pointer at 1800 gives 1620. The outer max
    // lets the left edge win when the tip is wider than the screen.
    const int x = std::max(screen.left, std::min(m_pointer.x, screen.right - size.cx));
    // With the bottom at 1040, a pointer at 1000 and a tip 60 high, 1080 is too low, so the tip
    // goes above, to 937.
    const bool fitsBelow = m_pointer.y + belowPointer + size.cy <= screen.bottom;
    const int y = fitsBelow ? m_pointer.y + belowPointer : m_pointer.y - size.cy - marginY;
    SetWindowPos(&wndTopMost, x, y, size.cx, size.cy, SWP_NOACTIVATE | SWP_SHOWWINDOW);
    Invalidate();
}

void CToolTipCtrl::OnPaint() {
    CPaintDC dc(this);
    if (CFont* font = GetFont()) dc.SelectObject(font);
    CRect rect = GetClientRect();
    dc.FillSolidRect(rect, m_backColour);
    dc.Draw3dRect(rect, GetSysColor(COLOR_GRAYTEXT), GetSysColor(COLOR_GRAYTEXT));
    // Takes off the margins that Fit added, which leaves the text the size it was measured at.
    rect.DeflateRect(marginX, marginY);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(m_textColour);
    dc.DrawText(GetWindowText(), &rect, textFormat | DT_WORDBREAK);
}

// Asks for the pointer's place every watchTime milliseconds, so the tip also goes when the pointer
// leaves without a message reaching RelayEvent.
void CToolTipCtrl::HideWhenLeft() {
    CPoint pointer = GetCursorPos();
    const CWnd* under = WindowFromPoint(pointer);
    if (!m_current || !under || under->m_hWnd != m_current->first) return Pop();
    under->ScreenToClient(pointer);
    const Tool* tool = ToolAt(m_current->first, pointer);
    if (!tool || tool->id != m_current->second) Pop();
}

void CToolTipCtrl::Hide() {
    // The timers stop even when nothing is showing, which cancels a tip still waiting. The time is
    // noted only for a tip that was visible, or the shorter delay would follow one nobody saw.
    for (const TimerId timer : {showTimer, watchTimer, endTimer}) KillTimer(timer);
    if (!IsWindowVisible()) return;
    m_hidden = GetTickCount();
    ShowWindow(SW_HIDE);
}

void CToolTipCtrl::Rest() {
    Hide();
    m_isResting = true;
}

void CToolTipCtrl::Pop() {
    // Activate and DelTool may get here before the window has been created.
    if (!m_hWnd) return;
    Hide();
    m_current.reset();
    m_isResting = false;
}
