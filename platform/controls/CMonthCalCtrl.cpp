#include "platform/controls/CMonthCalCtrl.h"

#include "platform/inside/window/notify.h"
#include "platform/paint/CDC.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <chrono>

namespace {

using namespace std::chrono;

constexpr int columns = 7, weeks = 6, rows = weeks + 3;  // the title, the weekdays and today
constexpr int firstYear = 1900, lastYear = 9999;
constexpr int cellMarginX = 7, cellMarginY = 3;
constexpr const char* weekdayNames[] = {"일", "월", "화", "수", "목", "금", "토"};

constexpr COLORREF background = RGB(255, 255, 255), ink = RGB(40, 40, 40), faint = RGB(170, 170, 170), line = RGB(225, 225, 225);
constexpr COLORREF sunday = RGB(208, 52, 44), saturday = RGB(40, 96, 190), pointed = RGB(225, 241, 246);
constexpr UINT centred = DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX;

int DayNumber(int year, int month, int day) {
    return static_cast<int>(sys_days(std::chrono::year(year) / month / day).time_since_epoch().count());
}

int DayNumber(const SYSTEMTIME& day) {
    return DayNumber(day.wYear, day.wMonth, day.wDay);
}

SYSTEMTIME DayOf(int number) {
    const sys_days day{days(number)};
    const year_month_day date(day);
    return {.wYear = static_cast<WORD>(static_cast<int>(date.year())),
            .wMonth = static_cast<WORD>(static_cast<unsigned>(date.month())),
            .wDayOfWeek = static_cast<WORD>(weekday(day).c_encoding()),
            .wDay = static_cast<WORD>(static_cast<unsigned>(date.day()))};
}

// The same day some months on, or that month's last.
SYSTEMTIME InMonth(const SYSTEMTIME& day, int distance) {
    const year_month month = year(day.wYear) / day.wMonth + months(distance);
    const auto last = static_cast<unsigned>((month / std::chrono::last).day());
    return DayOf(DayNumber(static_cast<int>(month.year()), static_cast<int>(static_cast<unsigned>(month.month())),
                           static_cast<int>(std::min<unsigned>(day.wDay, last))));
}

COLORREF ColourOfColumn(int column) {
    return column == 0 ? sunday : column == columns - 1 ? saturday : ink;
}

}  // namespace

const MessageTable& CMonthCalCtrl::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CMonthCalCtrl::OnPaint)
                                          .On(WM_MOUSEMOVE, &CMonthCalCtrl::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CMonthCalCtrl::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CMonthCalCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CMonthCalCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CMonthCalCtrl::OnLButtonUp)
                                          .On(WM_GETDLGCODE, &CMonthCalCtrl::OnGetDlgCode)
                                          .On(WM_SETFOCUS, &CMonthCalCtrl::OnFocus)
                                          .On(WM_KILLFOCUS, &CMonthCalCtrl::OnFocus)
                                          .On(WM_KEYDOWN, &CMonthCalCtrl::OnKeyDown)
                                          .On(WM_MOUSEWHEEL, &CMonthCalCtrl::OnMouseWheel);
    return table;
}

BOOL CMonthCalCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("SysMonthCal32", "", style, rect, parent, id);
}

BOOL CMonthCalCtrl::SetCurSel(const SYSTEMTIME& day) {
    const year_month_day date = std::chrono::year(day.wYear) / day.wMonth / day.wDay;
    if (!date.ok() || day.wYear < firstYear || day.wYear > lastYear) return FALSE;
    m_selected = DayOf(DayNumber(day));
    m_year = day.wYear;
    m_month = day.wMonth;
    if (m_hWnd) Invalidate();
    return TRUE;
}

CSize CMonthCalCtrl::Cell() const {
    CClientDC dc(nullptr);
    if (CFont* font = GetFont()) dc.SelectObject(font);
    const CSize text = dc.GetTextExtent("00");
    return {text.cx + 2 * cellMarginX, text.cy + 2 * cellMarginY};
}

CSize CMonthCalCtrl::GetMinReqSize() const {
    const CSize cell = Cell();
    const CRect frame = GetWindowRect(), client = GetClientRect();
    return {columns * cell.cx + frame.Width() - client.Width(), rows * cell.cy + frame.Height() - client.Height()};
}

void CMonthCalCtrl::SizeMinReq() {
    const CSize size = GetMinReqSize();
    SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
}

CRect CMonthCalCtrl::RectOf(int place) const {
    const CSize cell = Cell();
    const auto at = [&](int column, int row) { return CRect(CPoint(column * cell.cx, row * cell.cy), cell); };
    switch (place) {
        case LastYear: return at(0, 0);
        case LastMonth: return at(1, 0);
        case NextMonth: return at(columns - 2, 0);
        case NextYear: return at(columns - 1, 0);
        case Today: return at(0, rows - 1) | at(columns - 1, rows - 1);
        default: return at(place % columns, 2 + place / columns);
    }
}

int CMonthCalCtrl::PlaceAt(CPoint point) const {
    for (int place = FirstDay; place <= NextYear; ++place)
        if (RectOf(place).PtInRect(point)) return place;
    return Nowhere;
}

int CMonthCalCtrl::FirstDayOfPage() const {
    const int first = DayNumber(m_year, m_month, 1);
    return first - DayOf(first).wDayOfWeek;
}

void CMonthCalCtrl::Turn(int months) {
    const int month = std::clamp(m_year * 12 + m_month - 1 + months, firstYear * 12, lastYear * 12 + 11);
    m_year = month / 12;
    m_month = month % 12 + 1;
    Invalidate();
}

void CMonthCalCtrl::OnPaint() {
    CPaintDC dc(this);
    const CSize cell = Cell();
    if (CFont* font = GetFont()) dc.SelectObject(font);
    dc.FillSolidRect(GetClientRect(), background);
    dc.SetBkMode(TRANSPARENT);
    const auto write = [&](const char* text, CRect rect, COLORREF colour) {
        dc.SetTextColor(colour);
        dc.DrawText(Cp949FromUtf8(text), &rect, centred);
    };

    if (m_pointed >= Today) dc.FillSolidRect(RectOf(m_pointed), pointed);
    for (const int place : {LastYear, LastMonth, NextMonth, NextYear}) PaintArrow(dc, place);
    write(CString::Formatted("%d년 %d월", m_year, m_month), RectOf(LastYear) | RectOf(NextYear), ink);

    for (int column = 0; column < columns; ++column)
        write(weekdayNames[column], CRect(CPoint(column * cell.cx, cell.cy), cell), ColourOfColumn(column));
    dc.FillSolidRect({cellMarginX, 2 * cell.cy - 1, columns * cell.cx - cellMarginX, 2 * cell.cy}, line);
    for (int place = FirstDay; place <= LastDay; ++place) PaintDay(dc, place);

    const SYSTEMTIME today = GetLocalTime();
    write(CString::Formatted("오늘: %04d-%02d-%02d", today.wYear, today.wMonth, today.wDay), RectOf(Today), ink);
}

// One for a month, two for a year.
void CMonthCalCtrl::PaintArrow(CDC& dc, int place) const {
    constexpr int reach = 4, gap = 5;
    CPen pen(PS_SOLID, 1, ink);
    CPen* before = dc.SelectObject(&pen);
    const CPoint centre = RectOf(place).CenterPoint();
    const int towards = place == LastYear || place == LastMonth ? -1 : 1;
    const bool isYear = place == LastYear || place == NextYear;
    for (int tip = centre.x + towards * (reach / 2 - (isYear ? gap / 2 : 0)), count = isYear ? 2 : 1; count > 0; --count) {
        const POINT points[] = {
            {tip - towards * reach, centre.y - reach}, {tip, centre.y}, {tip - towards * (reach + 1), centre.y + reach + 1}};
        dc.Polyline(points, 3);
        tip += towards * gap;
    }
    dc.SelectObject(before);
}

void CMonthCalCtrl::PaintDay(CDC& dc, int place) const {
    const int number = FirstDayOfPage() + place;
    const SYSTEMTIME day = DayOf(number);
    const bool isChosen = number == DayNumber(m_selected);
    const COLORREF chosen = GetSysColor(COLOR_HIGHLIGHT);
    CRect rect = RectOf(place);
    if (isChosen || place == m_pointed) dc.FillSolidRect(rect, isChosen ? chosen : pointed);
    if (number == DayNumber(GetLocalTime())) dc.Draw3dRect(rect, chosen, chosen);
    if (isChosen && GetFocus() == this) {
        CRect focus = rect;
        focus.DeflateRect(2, 2);
        dc.Draw3dRect(focus, background, background);
    }
    dc.SetTextColor(isChosen ? background : day.wMonth == m_month ? ColourOfColumn(place % columns) : faint);
    dc.DrawText(CString::Formatted("%d", day.wDay), &rect, centred);
}

void CMonthCalCtrl::OnMouseMove(UINT, CPoint point) {
    const int place = PlaceAt(point);
    if (place == m_pointed) return;
    m_pointed = place;
    TrackMouseEvent(TME_LEAVE);
    Invalidate();
}

void CMonthCalCtrl::OnMouseLeave() {
    m_pointed = Nowhere;
    Invalidate();
}

void CMonthCalCtrl::OnLButtonDown(UINT, CPoint point) {
    if (GetStyle() & WS_TABSTOP) SetFocus();
    m_pressed = PlaceAt(point);
    switch (m_pressed) {
        case LastYear: return Turn(-12);
        case LastMonth: return Turn(-1);
        case NextMonth: return Turn(1);
        case NextYear: return Turn(12);
    }
}

void CMonthCalCtrl::OnLButtonUp(UINT, CPoint point) {
    const int place = PlaceAt(point);
    if (place != m_pressed || place < FirstDay || place > Today) return;
    Mark(place == Today ? GetLocalTime() : DayOf(FirstDayOfPage() + place));
    Tell(MCN_SELECT);
}

void CMonthCalCtrl::Mark(const SYSTEMTIME& day) {
    const int before = DayNumber(m_selected);
    if (SetCurSel(day) && DayNumber(m_selected) != before) Tell(MCN_SELCHANGE);
}

void CMonthCalCtrl::Tell(int code) {
    NMSELCHANGE change;
    change.stSelStart = change.stSelEnd = m_selected;
    NotifyOwner(*this, change, code);
}

LRESULT CMonthCalCtrl::OnGetDlgCode() {
    return DLGC_WANTARROWS;
}

void CMonthCalCtrl::OnKeyDown(UINT key) {
    const int day = DayNumber(m_selected);
    SYSTEMTIME end = m_selected;
    end.wDay = 31;
    switch (key) {
        case VK_LEFT: return Mark(DayOf(day - 1));
        case VK_RIGHT: return Mark(DayOf(day + 1));
        case VK_UP: return Mark(DayOf(day - columns));
        case VK_DOWN: return Mark(DayOf(day + columns));
        case VK_PRIOR: return Mark(InMonth(m_selected, -1));
        case VK_NEXT: return Mark(InMonth(m_selected, 1));
        case VK_HOME: return Mark(DayOf(day - m_selected.wDay + 1));
        case VK_END: return Mark(InMonth(end, 0));
        case VK_RETURN: return Tell(MCN_SELECT);
    }
    Default();
}

LRESULT CMonthCalCtrl::OnMouseWheel(WPARAM wParam, LPARAM) {
    Turn(GET_Y_LPARAM(static_cast<LPARAM>(wParam)) > 0 ? -1 : 1);
    return 0;
}
