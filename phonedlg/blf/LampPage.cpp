/*
 * Draws a scrollable page of lamps and turns mouse input into Click calls for the derived page.
 * Open creates the window, then Place stores the layout and Refresh lets the derived page load its
 * data. That page sets pictures and texts through Show and Name, which invalidate just what
 * changed. ScrollTo is the one way to move the page: it limits m_hidden, and PlaceLamps computes
 * the rectangles that painting and hit tests share.
 */
#include "phonedlg/blf/LampPage.h"

#include "common/CMyPopup.h"
#include "common/palette.h"
#include "store/process.h"

#include <algorithm>
#include <utility>

namespace {

// The order matters: GetBLFClickAction returns these values as numbers, 0 to 2.
enum ClickAction { DoubleClick, OneClick, OneClickAndMenu };

bool Meets(const CRect& one, const CRect& other) {
    return !(one & other).IsRectEmpty();
}

// Indexed by Kind: Lines first, then SpeedDial.
constexpr COLORREF grounds[] = {RGB(243, 245, 245), RGB(227, 249, 255)};

}  // namespace

const MessageTable& LampPage::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &LampPage::OnPaint)
                                          .On(WM_ERASEBKGND, &LampPage::OnEraseBkgnd)
                                          .On(WM_MOUSEMOVE, &LampPage::OnMouseMove)
                                          .On(WM_HSCROLL, &LampPage::OnScroll)
                                          .On(WM_MOUSEWHEEL, &LampPage::OnWheel)
                                          .On(WM_MOUSELEAVE, &LampPage::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &LampPage::OnPress)
                                          .On(WM_LBUTTONDBLCLK, &LampPage::OnDoubleClick);
    return table;
}

LampPage::LampPage(Kind kind, PanelShape shape, int places)
    : m_kind(kind), m_shape(shape), m_places(static_cast<std::size_t>(std::max(places, 0))) {}

void LampPage::Open(CWnd& panel, const PanelLayout& layout) {
    CWnd::Create("", "", WS_CHILD, layout.page, &panel, 0);
    m_font.reset(ESGDIGetDefaultFont(m_hWnd));
    m_tips.Create(this, TTS_ALWAYSTIP);
    m_tips.SetDelayTime(TTDT_INITIAL, 100);
    m_tips.SetDelayTime(TTDT_AUTOPOP, 2000);
    m_tips.AddTool(this, "");
    Place(layout);
    Refresh();
}

void LampPage::Place(const PanelLayout& layout) {
    MoveWindow(layout.page);
    m_layout = layout;
    const int width = layout.page.Width(), content = std::max(layout.contentWidth, width);
    // The greatest position is nMax - nPage + 1. With content 1000 and width 400 that is 999 - 400
    // + 1 = 600, the same limit that ScrollTo computes as 1000 - 400.
    SetScrollInfo(SB_HORZ, {.fMask = SIF_ALL, .nMin = 0, .nMax = content - 1, .nPage = static_cast<UINT>(width), .nPos = 0});
    // ScrollTo cuts this down to the right end. It reads m_layout, which must be set before.
    ScrollTo(content);  // the first lamps stand at the right
}

void LampPage::ScrollTo(int hidden) {
    m_hidden = std::clamp(hidden, 0, std::max(m_layout.contentWidth - m_layout.page.Width(), 0));
    SetScrollPos(SB_HORZ, m_hidden);
    PlaceLamps();
}

void LampPage::OnScroll(int code, int) {
    const int page = m_layout.page.Width();
    SCROLLINFO info{};
    switch (code) {
        case SB_LINELEFT: return ScrollTo(m_hidden - page / 4);
        case SB_LINERIGHT: return ScrollTo(m_hidden + page / 4);
        case SB_PAGELEFT: return ScrollTo(m_hidden - page);
        case SB_PAGERIGHT: return ScrollTo(m_hidden + page);
        case SB_THUMBTRACK:
        case SB_THUMBPOSITION:
            // The position within the scroll message has just 16 bits, so the full one is read
            // from the scroll bar.
            if (GetScrollInfo(SB_HORZ, info, SIF_TRACKPOS)) ScrollTo(info.nTrackPos);
            return;
        default: return;
    }
}

LRESULT LampPage::OnWheel(WPARAM turned, LPARAM) {
    // The turn is signed: without the cast to short, -120 would read as 65416 and scroll the wrong
    // way.
    OnScroll(static_cast<short>(HIWORD(turned)) > 0 ? SB_LINERIGHT : SB_LINELEFT, 0);
    return TRUE;
}

void LampPage::PlaceLamps() {
    const int width = std::max(m_layout.contentWidth, m_layout.page.Width());
    for (int i = 0; i < Count(); ++i) {
        Lamp& lamp = m_places[i];
        lamp.picture.rect = PlaceOfLamp(m_shape, {i, m_kind == Kind::SpeedDial}, width, m_layout.lampsInLine);
        // The place is computed for the whole content and then shifted, so lamps scrolled out at
        // the left get negative coordinates.
        lamp.picture.rect.OffsetRect(-m_hidden, 0);
        lamp.below = PlaceOfName(m_shape, lamp.picture.rect);
    }
    Invalidate();
}

int LampPage::UsedPlaces() const {
    const auto last = std::find_if(m_places.rbegin(), m_places.rend(), [](const Lamp& lamp) { return !lamp.tip.IsEmpty(); });
    // The distance from the reverse end is the index plus one: if the last tip is at index 6 of
    // 10, the result is 7. Without tips it is 0.
    return static_cast<int>(m_places.rend() - last);
}

void LampPage::Show(int index, const CMyImgSet& pictures, bool isEnabled) {
    CMyImgBtn& picture = m_places[index].picture;
    // The first image stands for the whole set here, so sets that share it count as equal.
    // Repeated server states thus cause no repaint.
    if (picture.images[0] == pictures[0] && picture.enabled == isEnabled) return;
    picture.SetImages(pictures);
    picture.enabled = isEnabled;
    Redraw(index);
}

void LampPage::Name(int index, const CString& name, const CString& tip) {
    Lamp& lamp = m_places[index];
    if (lamp.name == name && lamp.tip == tip) return;
    lamp.name = name;
    lamp.tip = tip;
    InvalidateRect(&lamp.below);
}

void LampPage::OnPaint() {
    // Must come before CPaintDC, whose BeginPaint empties the update region.
    const CRect invalid = GetUpdateRect();
    CPaintDC dc(this);
    // OnEraseBkgnd leaves the ground to this fill, which avoids flicker.
    dc.FillSolidRect(invalid, grounds[static_cast<int>(m_kind)]);
    const Selected font(dc, m_font.get());
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(palette::ink);
    for (const Lamp& lamp : m_places) {
        const bool isHovered = m_hovered != none && &lamp == &m_places[m_hovered];
        if (Meets(invalid, lamp.picture.rect)) lamp.picture.Draw(dc, isHovered ? CMyImgBtn::Hover : CMyImgBtn::Normal);
        if (lamp.name.IsEmpty() || !Meets(invalid, lamp.below)) continue;
        CRect name = lamp.below;
        dc.DrawText(lamp.name, &name, DT_CENTER | DT_NOPREFIX | DT_END_ELLIPSIS);
    }
    const CBrush frame(palette::blue);
    dc.FrameRect(GetClientRect(), &frame);
}

int LampPage::At(CPoint point) const {
    const auto found = std::ranges::find_if(m_places, [&](const Lamp& lamp) { return lamp.picture.rect.PtInRect(point); });
    return found == m_places.end() ? none : static_cast<int>(found - m_places.begin());
}

void LampPage::Redraw(int index) {
    if (index != none) InvalidateRect(&m_places[index].picture.rect);
}

void LampPage::Hover(int index) {
    if (index == m_hovered) return;
    // Repaints the lamp that was left, then the new one. Redraw accepts none, so entering and
    // leaving the page need no case of their own.
    Redraw(std::exchange(m_hovered, index));
    Redraw(index);
    m_tips.UpdateTipText(index == none ? CString() : m_places[index].tip, this);
}

void LampPage::OnMouseMove(UINT, CPoint point) {
    // Windows reports a leave once per request, so it is asked for again with each move.
    TrackMouseEvent(TME_LEAVE);
    Hover(At(point));
}

void LampPage::OnMouseLeave() {
    Hover(none);
}

// The second press of a double click arrives as WM_LBUTTONDBLCLK, and so isn't another click here.
void LampPage::OnPress(UINT, CPoint point) {
    const int index = At(point);
    if (index != none && GetBLFClickAction() != DoubleClick) Click(index);
}

void LampPage::OnDoubleClick(UINT, CPoint point) {
    const int index = At(point);
    if (index != none && GetBLFClickAction() == DoubleClick) Click(index);
}

int LampPage::Choose(std::initializer_list<const char*> deeds) {
    if (GetBLFClickAction() != OneClickAndMenu) return 0;
    CMyPopup menu;
    menu.CreatePopup();
    UINT id = 0;
    // Ids start at 1, so that 0 remains for a menu closed without a choice; subtracting 1 below
    // turns that into none.
    for (const char* deed : deeds) menu.AppendItem(deed, ++id);
    const CPoint pointer = GetCursorPos();
    return menu.TrackPopup(pointer.x, pointer.y, this) - 1;
}

BOOL LampPage::PreTranslateMessage(MSG* message) {
    // The tip control must see the mouse messages before they are dispatched, to time its tips.
    m_tips.RelayEvent(message);
    return CWnd::PreTranslateMessage(message);
}
