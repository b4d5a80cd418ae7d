#include "controls/shared/CESInitWnd.h"

#include "drawing/holders.h"
#include "platform/controls/standard.h"

#include <algorithm>

namespace {

constexpr UINT overlayId = 1000;
constexpr COLORREF hintText = RGB(135, 135, 135);

}  // namespace

const MessageTable& CESInitWnd::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CESInitWnd::OnPaint)
                                          .On(WM_ERASEBKGND, &CESInitWnd::OnEraseBackground)
                                          .On(WM_SETFOCUS, &CESInitWnd::GiveWay)
                                          .On(WM_LBUTTONDOWN, &CESInitWnd::GiveWay)
                                          .On(WM_LBUTTONDBLCLK, &CESInitWnd::GiveWay);
    return table;
}

BOOL CESInitWnd::Create(CWnd* edit) {
    m_edit = edit;
    return CWnd::Create("", "", WS_CHILD | WS_TABSTOP, CRect(), edit, overlayId);
}

void CESInitWnd::SetHint(const char* hint) {
    m_hint = hint;
    m_hint.TrimRight(' ');
    ShowWhenEmpty();
    Invalidate();
}

void CESInitWnd::SetBackColor(COLORREF colour) {
    m_backColor = colour;
    Invalidate();
}

void CESInitWnd::Follow() {
    if (!m_hWnd) return;
    MoveWindow(m_edit->GetClientRect());
    ShowWhenEmpty();
}

void CESInitWnd::ShowWhenEmpty() {
    if (!m_hWnd) return;
    const bool isFree = m_edit->GetWindowTextLength() == 0 && CWnd::GetFocus() != m_edit;
    ShowWindow(isFree && !m_hint.IsEmpty() ? SW_SHOWNA : SW_HIDE);
}

void CESInitWnd::GiveWay() {
    ShowWindow(SW_HIDE);
    m_edit->SetFocus();
}

void CESInitWnd::OnPaint() {
    CPaintDC dc(this);
    const CRect area = GetClientRect();
    dc.FillSolidRect(area, m_backColor);

    const SharedFont font(ESGDIGetDefaultFont(m_hWnd));
    Selected selected(dc, font.get());
    dc.SetTextColor(hintText);
    dc.SetBkMode(TRANSPARENT);
    const std::string& text = m_hint.Text();
    const auto lines = text.empty() ? 0 : 1 + std::count(text.begin() + 1, text.end(), '\n');
    const bool isOneLine = !(m_edit->GetStyle() & ES_MULTILINE);  // whose text begins at the top
    const int top = isOneLine ? 0 : area.Height() / 2 - static_cast<int>(lines) * dc.GetTextExtent(m_hint).cy / 2;
    CRect place(0, top, area.Width(), area.Height() - top);
    dc.DrawText(m_hint, &place, 0);
}
