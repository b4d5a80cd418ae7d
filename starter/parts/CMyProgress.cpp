#include "starter/parts/CMyProgress.h"

#include "platform/paint/CDC.h"

#include <algorithm>

namespace {

constexpr COLORREF ground = RGB(255, 255, 255), edge = RGB(34, 91, 170), fill = RGB(75, 143, 237), highlight = RGB(188, 215, 253);

}  // namespace

const MessageTable& CMyProgress::Messages() const {
    static const MessageTable table = MessageTable().On(WM_PAINT, &CMyProgress::OnPaint);
    return table;
}

void CMyProgress::SetPos(int position) {
    CProgressCtrl::SetPos(position);
    Invalidate(FALSE);
}

void CMyProgress::OnPaint() {
    CPaintDC dc(this);
    const CRect client = GetClientRect();
    dc.FillSolidRect(client, ground);

    int from = 0, to = 0;
    GetRange(from, to);
    const int percent = to > 0 ? GetPos() * 100 / to : 0;
    CRect bar = client;
    bar.right = std::min(bar.left + percent * client.Width() / 100, client.right - 1);
    if (percent <= 0) return;
    dc.FillSolidRect(bar, edge);
    bar.DeflateRect(1, 1);
    dc.FillSolidRect(bar, highlight);
    bar.left += 1;
    bar.top += 1;
    dc.FillSolidRect(bar, fill);
}
