#include "phonedlg/messaging/chat/CBalloonControl.h"

#include "common/palette.h"
#include "common/pixels.h"
#include "store/process.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace {

constexpr COLORREF ground = RGB(250, 250, 250);
constexpr int gap = 4, line = 18, linesOfNotch = 3;

}  // namespace

const MessageTable& CBalloonControl::Messages() const {
    using C = CBalloonControl;
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &C::OnPaint)
                                          .On(WM_VSCROLL, &C::OnVScroll)
                                          .On(WM_MOUSEWHEEL, &C::OnMouseWheel)
                                          .On(WM_GETDLGCODE, &C::OnGetDlgCode)
                                          .On(WM_KEYDOWN, &C::OnKeyDown)
                                          .On(WM_SETFOCUS, &C::OnFocus)
                                          .On(WM_KILLFOCUS, &C::OnFocus)
                                          .On(WM_MOUSEMOVE, &C::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &C::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &C::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &C::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &C::OnLButtonUp);
    return table;
}

void CBalloonControl::ShowIn(int item, CWnd& window) {
    SubclassDlgItem(static_cast<UINT>(item), &window);
    ModifyStyle(0, WS_TABSTOP);
    m_font.reset(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), 9, FW_NORMAL));
}

void CBalloonControl::Restart() {
    m_items.clear();
    m_height = 0;
    m_hovered.reset();
    m_pressed.reset();
    AddOlder(m_conversation.size());
}

void CBalloonControl::AddOlder(std::size_t count) {
    const int belowOffset = m_height - m_offset;
    CClientDC dc(this);
    const Selected font(dc, m_font.get());
    for (std::size_t i = count; i-- > 0;) {
        m_items.push_front(Measured(dc, m_conversation[i]));
        m_height += m_items.front().height;
    }
    m_hovered.reset();
    m_pressed.reset();
    ScrollTo(count == m_items.size() ? FarthestOffset() : m_height - belowOffset);
}

void CBalloonControl::AddNewest() {
    CClientDC dc(this);
    const Selected font(dc, m_font.get());
    m_items.push_back(Measured(dc, m_conversation.back()));
    m_height += m_items.back().height;
    ScrollTo(FarthestOffset());
}

void CBalloonControl::Change(std::size_t message) {
    const bool wasAtEnd = m_offset >= FarthestOffset();
    const int top = std::accumulate(m_items.begin(), m_items.begin() + static_cast<std::ptrdiff_t>(message), 0,
                                    [](int sum, const Item& item) { return sum + item.height; });
    CClientDC dc(this);
    const Selected font(dc, m_font.get());
    Item changed = Measured(dc, m_conversation[message]);
    const int growth = changed.height - m_items[message].height;
    m_items[message] = std::move(changed);
    m_height += growth;
    ScrollTo(wasAtEnd ? FarthestOffset() : top < m_offset ? m_offset + growth : m_offset);
}

CBalloonControl::Item CBalloonControl::Measured(CDC& dc, const CChatMsgAry& message) const {
    Item item{CBalloon(message.BubbleText(), message.isFromPeer), {}};
    const int bar = GetSystemMetrics(SM_CXVSCROLL), width = CRect(GetWindowRect()).Width() - bar;
    item.balloon.Fit(dc, width * 4 / 5);
    item.height = item.balloon.Size().cy + Pixels(gap);
    for (const MessagePicture& picture : message.pictures) {
        item.pictures.emplace_back(picture);
        item.height += CBalloonButton::Size().cy + Pixels(gap);
    }
    return item;
}

int CBalloonControl::Height() const {
    return GetClientRect().Height() - Pixels(gap);
}

int CBalloonControl::LeftOf(const CChatMsgAry& message, int width) const {
    return message.isFromPeer ? Pixels(gap) : GetClientRect().Width() - width - Pixels(gap);
}

void CBalloonControl::ShowBar() {
    SetScrollInfo(SB_VERT,
                  {.fMask = SIF_ALL, .nMax = std::max(0, m_height - 1), .nPage = static_cast<UINT>(Height()), .nPos = m_offset});
}

// The scroll bar is brought up to date here: once, however many messages have been added.
void CBalloonControl::OnPaint() {
    ShowBar();
    CPaintDC dc(this);
    dc.FillSolidRect(dc.m_rcPaint, ground);
    dc.SetBkMode(TRANSPARENT);
    const Selected font(dc, m_font.get());
    int top = Pixels(gap) - m_offset;
    for (std::size_t i = 0; i < m_items.size() && top < dc.m_rcPaint.bottom; top += m_items[i++].height) {
        if (top + m_items[i].height <= dc.m_rcPaint.top) continue;
        DrawItem(dc, i, top);
        if (m_conversation[i].hasMore) m_fetch(i);
    }
    const COLORREF frame = GetFocus() == this ? palette::blue : palette::line;
    dc.Draw3dRect(GetClientRect(), frame, frame);
}

void CBalloonControl::DrawItem(CDC& dc, std::size_t message, int top) const {
    const Item& item = m_items[message];
    const CSize size = item.balloon.Size();
    item.balloon.Draw(dc, {LeftOf(m_conversation[message], size.cx), top});
    top += size.cy + Pixels(gap);
    for (std::size_t i = 0; i < item.pictures.size(); ++i) {
        const PictureAt place{message, i};
        const CBalloonButton::State state = m_hovered != place   ? CBalloonButton::Normal
                                            : m_pressed == place ? CBalloonButton::Pressed
                                                                 : CBalloonButton::Hovered;
        item.pictures[i].Draw(dc, {LeftOf(m_conversation[message], CBalloonButton::Size().cx), top}, state);
        top += CBalloonButton::Size().cy + Pixels(gap);
    }
}

std::optional<CBalloonControl::PictureAt> CBalloonControl::PictureUnder(CPoint point) const {
    const CSize size = CBalloonButton::Size();
    int top = Pixels(gap) - m_offset;
    for (std::size_t i = 0; i < m_items.size() && top <= point.y; top += m_items[i++].height) {
        int pictureTop = top + m_items[i].balloon.Size().cy + Pixels(gap);
        for (std::size_t j = 0; j < m_items[i].pictures.size(); ++j, pictureTop += size.cy + Pixels(gap))
            if (CRect(CPoint(LeftOf(m_conversation[i], size.cx), pictureTop), size).PtInRect(point)) return PictureAt{i, j};
    }
    return {};
}

void CBalloonControl::ScrollTo(int offset) {
    m_offset = std::clamp(offset, 0, FarthestOffset());
    const bool hasBar = GetStyle() & WS_VSCROLL;
    if (hasBar != (FarthestOffset() > 0)) ShowBar();
    Invalidate();
}

void CBalloonControl::OnVScroll(int code, int) {
    const int page = Height() - Pixels(line);
    SCROLLINFO bar;
    switch (code) {
        case SB_LINEUP: return ScrollTo(m_offset - Pixels(line));
        case SB_LINEDOWN: return ScrollTo(m_offset + Pixels(line));
        case SB_PAGEUP: return ScrollTo(m_offset - page);
        case SB_PAGEDOWN: return ScrollTo(m_offset + page);
        case SB_TOP: return ScrollTo(0);
        case SB_BOTTOM: return ScrollTo(m_height);
        case SB_THUMBTRACK:
            if (GetScrollInfo(SB_VERT, bar, SIF_TRACKPOS)) ScrollTo(bar.nTrackPos);
            return;
    }
}

LRESULT CBalloonControl::OnMouseWheel(WPARAM wParam, LPARAM) {
    const int delta = static_cast<short>(HIWORD(static_cast<LPARAM>(wParam)));
    ScrollTo(m_offset - MulDiv(delta, Pixels(line * linesOfNotch), WHEEL_DELTA));
    return TRUE;
}

void CBalloonControl::OnKeyDown(UINT key) {
    constexpr std::pair<int, int> codes[] = {{VK_UP, SB_LINEUP},     {VK_DOWN, SB_LINEDOWN}, {VK_PRIOR, SB_PAGEUP},
                                             {VK_NEXT, SB_PAGEDOWN}, {VK_HOME, SB_TOP},      {VK_END, SB_BOTTOM}};
    for (const auto& [pressed, code] : codes)
        if (static_cast<int>(key) == pressed) OnVScroll(code, 0);
}

void CBalloonControl::OnMouseMove(UINT, CPoint point) {
    TrackMouseEvent(TME_LEAVE);
    const std::optional<PictureAt> hovered = PictureUnder(point);
    if (std::exchange(m_hovered, hovered) != hovered) Invalidate();
}

void CBalloonControl::OnMouseLeave() {
    m_pressed.reset();
    if (std::exchange(m_hovered, std::nullopt)) Invalidate();
}

void CBalloonControl::OnLButtonDown(UINT, CPoint point) {
    SetFocus();
    m_pressed = PictureUnder(point);
    Invalidate();
}

void CBalloonControl::OnLButtonUp(UINT, CPoint point) {
    const std::optional<PictureAt> pressed = std::exchange(m_pressed, std::nullopt);
    Invalidate();
    if (pressed && pressed == PictureUnder(point)) m_open(m_conversation[pressed->message], pressed->picture);
}
