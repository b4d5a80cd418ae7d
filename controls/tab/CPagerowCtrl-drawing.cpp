#include "common/palette.h"
#include "controls/tab/CPagerowCtrl.h"
#include "drawing/CESMemDC.h"

#include <algorithm>

namespace {

constexpr short groundRow = 142;
constexpr int firstLeft = 13, folderGap = 3, focusMargin = 3;
constexpr int captionMargins[] = {52, 26};  // beside the widest caption, by style
constexpr COLORREF white = 0xFFFFFF, captionColour = 0x808080, currentCaptionColour = 0x000000;
constexpr COLORREF bandColour = 0xEDEDED, bandLine = palette::line;
constexpr COLORREF folderBase = 0xAEAEB0, folderLine = 0xC3C2BD, currentFolder = 0xF7F3E5;

}  // namespace

int CPagerowCtrl::TabWidth(CDC& dc) const {
    int widest = 0;
    for (const CPagerowData& tab : m_tabs) widest = std::max(widest, dc.GetTextExtent(tab.caption).cx);
    const int room = (GetClientRect().Width() - firstLeft) / std::max(Count(), 1);  // all of them can be reached
    return std::min(widest + captionMargins[m_style == FolderTabs], room);
}

CRect CPagerowCtrl::TabRect(int index, int width) const {
    const int left = firstLeft + width * index;
    return {left, 1, left + width - (m_style == FolderTabs ? folderGap - 1 : 0), m_rowHeight - 1};
}

int CPagerowCtrl::HitTest(CPoint point) {
    CClientDC dc(this);
    const Selected font(dc, GetDrawFont());
    const int width = TabWidth(dc);
    for (int i = 0; i < Count(); ++i)
        if (TabRect(i, width).PtInRect(point)) return i;
    return none;
}

void CPagerowCtrl::OnPaint() {
    CPaintDC target(this);
    const CRect client = GetClientRect();
    if (target.m_rcPaint.IsRectEmpty() || !m_buffer.EnsureSize(&target, client.Width(), client.Height())) return;
    CESMemDC dc(&target, &m_buffer, client.Width(), client.Height());
    Draw(dc, client);
}

void CPagerowCtrl::Draw(CDC& dc, const CRect& client) const {
    const Selected font(dc, GetDrawFont());
    dc.SetBkMode(TRANSPARENT);
    dc.FillSolidRect(client, ESGDIGetColor(groundRow));
    if (m_tabs.empty()) return;
    if (m_style == FolderTabs) {
        dc.FillSolidRect({client.left, m_rowHeight - 1, client.right, m_rowHeight}, folderBase);
    } else {
        dc.FillSolidRect({client.left, client.top, client.right, m_rowHeight}, bandColour);
        dc.Draw3dRect(client, bandLine, bandLine);
    }

    const int width = TabWidth(dc);
    for (int i = 0; i < Count(); ++i) {
        const bool isCurrent = i == m_current;
        CRect tab = TabRect(i, width);
        m_style == FolderTabs ? DrawFolderTab(dc, tab, isCurrent) : DrawBandTab(dc, tab, isCurrent);
        dc.SetTextColor(isCurrent ? currentCaptionColour : captionColour);
        dc.DrawText(m_tabs[i].caption, &tab, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_END_ELLIPSIS);
        if (!isCurrent || GetFocus() != this) continue;
        tab.DeflateRect(focusMargin, focusMargin);
        dc.DrawFocusRect(tab);
    }
}

void CPagerowCtrl::DrawBandTab(CDC& dc, const CRect& tab, bool isCurrent) const {
    if (!isCurrent) return;
    dc.FillSolidRect(tab, white);
    dc.FillSolidRect({tab.left, tab.top, tab.left + 1, tab.bottom}, bandLine);
    dc.FillSolidRect({tab.right - 1, tab.top, tab.right, tab.bottom}, bandLine);
}

void CPagerowCtrl::DrawFolderTab(CDC& dc, const CRect& tab, bool isCurrent) const {
    dc.FillSolidRect(tab, isCurrent ? folderBase : folderLine);
    // The current folder is open at its foot.
    dc.FillSolidRect({tab.left + 1, tab.top + 1, tab.right - 1, tab.bottom + isCurrent}, isCurrent ? currentFolder : white);
}
