#include "phonedlg/messaging/chat/CBalloon.h"

#include "common/pixels.h"
#include "drawing/holders.h"

namespace {

constexpr COLORREF peersFace = RGB(250, 237, 125), ownFace = RGB(178, 204, 255), outline = RGB(192, 192, 192),
                   ink = RGB(30, 30, 30);
constexpr int tail = 10, margin = 10;

}  // namespace

void CBalloon::Fit(CDC& dc, int widest) {
    CRect text(0, 0, widest - Pixels(tail + 2 * margin), 0);
    dc.DrawText(m_text, &text, DT_WORDBREAK | DT_CALCRECT | DT_NOPREFIX);
    m_size = {text.Width() + Pixels(tail + 2 * margin), text.Height() + Pixels(tail + 2 * margin)};
}

void CBalloon::Draw(CDC& dc, CPoint corner) const {
    const int step = Pixels(tail), bottom = corner.y + m_size.cy - 1, top = corner.y + step;
    const int tip = m_isFromPeer ? corner.x : corner.x + m_size.cx - 1, inwards = m_isFromPeer ? step : -step;
    const int far = m_isFromPeer ? corner.x + m_size.cx - 1 : corner.x;
    const POINT shape[] = {CPoint(tip, corner.y), CPoint(tip + inwards, top), CPoint(tip + inwards, bottom),
                           CPoint(far, bottom),   CPoint(far, top),           CPoint(tip + 2 * inwards, top)};
    CPen line(PS_SOLID, 1, outline);
    CBrush face(m_isFromPeer ? peersFace : ownFace);
    const Selected pen(dc, &line);
    const Selected brush(dc, &face);
    dc.Polygon(shape, static_cast<int>(std::size(shape)));
    CRect text(std::min(tip + inwards, far) + Pixels(margin), top + Pixels(margin), std::max(tip + inwards, far), bottom);
    dc.SetTextColor(ink);
    dc.DrawText(m_text, &text, DT_WORDBREAK | DT_NOPREFIX);
}
