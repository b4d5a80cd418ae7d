/*
 * Holds the range, page and position of a scroll bar and turns them into places on the screen and
 * back. Every geometric question builds a QStyleOptionSlider and asks Qt's style for the parts, so
 * painting, hit testing and dragging agree with each other. Set keeps the position within the
 * range. A drag begins with StartTracking, and Track then moves nTrackPos while nPos stays until
 * Set changes it.
 */
#include "platform/inside/window/ScrollBar.h"

#include "platform/inside/window/painting.h"

#include <QApplication>
#include <QPainter>
#include <QStyleOptionSlider>

namespace {

constexpr QRgb grooveColour = qRgb(240, 243, 245), thumbColour = qRgb(182, 190, 198), pressedColour = qRgb(140, 150, 160);
// The index is the scroll code of Windows, from SB_LINEUP at 0 to SB_THUMBTRACK at 5. Place 4,
// SB_THUMBPOSITION, is no part that can be hit and only fills the gap, so the order must stay.
constexpr QStyle::SubControl subControls[] = {QStyle::SC_ScrollBarSubLine,
                                              QStyle::SC_ScrollBarAddLine,
                                              QStyle::SC_ScrollBarSubPage,
                                              QStyle::SC_ScrollBarAddPage,
                                              QStyle::SC_None,
                                              QStyle::SC_ScrollBarSlider};

QRect PartOf(const QStyleOptionSlider& option, QStyle::SubControl part) {
    return QApplication::style()->subControlRect(QStyle::CC_ScrollBar, &option, part);
}

}  // namespace

void ScrollBar::Set(const SCROLLINFO& info) {
    if (info.fMask & SIF_RANGE) m_info.nMin = info.nMin, m_info.nMax = std::max(info.nMin, info.nMax);
    // The page is limited by the range just set, so the range comes first: for 0 to 99 a page of
    // 200 becomes 100.
    if (info.fMask & SIF_PAGE) m_info.nPage = std::min<UINT>(info.nPage, static_cast<UINT>(m_info.nMax - m_info.nMin) + 1);
    if (info.fMask & SIF_POS) m_info.nPos = info.nPos;
    if (info.fMask & (SIF_RANGE | SIF_PAGE)) m_stays = info.fMask & SIF_DISABLENOSCROLL;
    // This runs whatever the mask says, because a smaller range or a larger page can leave the old
    // position out of bounds.
    m_info.nPos = std::clamp(m_info.nPos, m_info.nMin, LastPosition());
}

void ScrollBar::Get(SCROLLINFO& info) const {
    if (info.fMask & SIF_RANGE) info.nMin = m_info.nMin, info.nMax = m_info.nMax;
    if (info.fMask & SIF_PAGE) info.nPage = m_info.nPage;
    if (info.fMask & SIF_POS) info.nPos = m_info.nPos;
    // Outside a drag the tracked position is the ordinary one.
    if (info.fMask & SIF_TRACKPOS) info.nTrackPos = m_isTracked ? m_info.nTrackPos : m_info.nPos;
}

// The position is the first unit shown, so it stops where the last page begins: for 0 to 99 with a
// page of 10, at 99 - 9 = 90. A page of 0 counts like one of 1, and the result never falls below
// nMin.
int ScrollBar::LastPosition() const {
    return std::max(m_info.nMin, m_info.nMax - std::max(static_cast<int>(m_info.nPage) - 1, 0));
}

// When the page covers the whole range there is one position only, and nothing to scroll.
bool ScrollBar::IsNeeded() const {
    return LastPosition() > m_info.nMin;
}

QStyleOptionSlider ScrollBar::Option(const CRect& area, bool isVertical) const {
    QStyleOptionSlider option;
    option.rect = QRect(0, 0, area.Width(), area.Height());  // styles expect a bar to be a widget of its own
    option.orientation = isVertical ? Qt::Vertical : Qt::Horizontal;
    option.state = QStyle::State_Enabled | (isVertical ? QStyle::State_None : QStyle::State_Horizontal);
    option.palette = QApplication::palette();
    option.minimum = m_info.nMin;
    option.maximum = LastPosition();
    option.pageStep = static_cast<int>(m_info.nPage);
    // During a drag the thumb is shown where the pointer has taken it, even if nPos has not
    // followed.
    option.sliderPosition = option.sliderValue = m_isTracked ? m_info.nTrackPos : m_info.nPos;
    option.subControls = QStyle::SC_All;
    return option;
}

CRect ScrollBar::Thumb(const CRect& area, bool isVertical) const {
    return RectOf(PartOf(Option(area, isVertical), QStyle::SC_ScrollBarSlider));
}

int ScrollBar::PartAt(const CRect& area, bool isVertical, CPoint point) const {
    const QStyleOptionSlider option = Option(area, isVertical);
    // The option's rectangle starts at 0, 0, so the point is moved to the same origin.
    point = point - area.TopLeft();
    const auto part = QApplication::style()->hitTestComplexControl(QStyle::CC_ScrollBar, &option, QPoint(point.x, point.y));
    // Without the test for SC_None, a point that hits no part would match place 4 instead of
    // giving -1.
    for (int code = 0; code < static_cast<int>(std::size(subControls)); ++code)
        if (part != QStyle::SC_None && subControls[code] == part) return code;
    return -1;
}

void ScrollBar::StartTracking(const CRect& area, bool isVertical, CPoint point) {
    point = point - area.TopLeft();
    const QRect thumb = PartOf(Option(area, isVertical), QStyle::SC_ScrollBarSlider);
    // The distance from the thumb's edge to the pointer is kept, so the thumb doesn't jump to the
    // pointer when the drag begins.
    m_grip = isVertical ? point.y - thumb.top() : point.x - thumb.left();
    m_info.nTrackPos = m_info.nPos;
    m_isTracked = true;
}

bool ScrollBar::Track(const CRect& area, bool isVertical, CPoint point) {
    point = point - area.TopLeft();
    const QStyleOptionSlider option = Option(area, isVertical);
    const QRect groove = PartOf(option, QStyle::SC_ScrollBarGroove), thumb = PartOf(option, QStyle::SC_ScrollBarSlider);
    const int place = isVertical ? point.y - groove.top() : point.x - groove.left();
    // The thumb's leading edge can travel only the groove less the thumb's own length. With a grip
    // of 5, a place of 29 puts the edge at 24; if the room is 48, that is half way, or 45 in a
    // range of 0 to 90.
    const int room = isVertical ? groove.height() - thumb.height() : groove.width() - thumb.width();
    const int old =
        std::exchange(m_info.nTrackPos, QStyle::sliderValueFromPosition(option.minimum, option.maximum, place - m_grip, room));
    // True only if the position changed, so small moves of the pointer within one step report
    // nothing.
    return old != m_info.nTrackPos;
}

void ScrollBar::Paint(QPainter& painter, const CRect& area, bool isVertical, bool isEnabled, int pressedPart) const {
    const QStyleOptionSlider option = Option(area, isVertical);
    // A pressedPart is an index as PartAt returns it, with any negative number for none.
    const QStyle::SubControl pressed = pressedPart >= 0 ? subControls[pressedPart] : QStyle::SC_None;
    const bool isUsable = isEnabled && IsNeeded();
    painter.save();
    painter.translate(area.left, area.top);
    // Intersecting keeps the clip that the caller had set, so nothing is drawn outside the area
    // being painted.
    painter.setClipRect(option.rect, Qt::IntersectClip);
    painter.fillRect(option.rect, grooveColour);
    // A bar that is disabled, or has nothing to scroll, shows its groove and arrows but no thumb.
    if (isUsable) {
        const QRect thumb = PartOf(option, QStyle::SC_ScrollBarSlider);
        // The thumb is narrowed across the bar only: one 17 wide and upright keeps 17 - 3 - 2 =
        // 12. Its length stays as hit testing has it.
        painter.fillRect(isVertical ? thumb.adjusted(3, 0, -2, 0) : thumb.adjusted(0, 3, 0, -2),
                         pressed == QStyle::SC_ScrollBarSlider ? pressedColour : thumbColour);
    }
    // Each arrow gets a copy of the option with its own rectangle and state, so greying one does
    // not affect the other.
    const auto arrow = [&](QStyle::SubControl part, QStyle::PrimitiveElement sign) {
        QStyleOption look = option;
        look.rect = PartOf(option, part);
        if (!isUsable) look.state &= ~QStyle::State_Enabled;
        if (pressed == part) painter.fillRect(look.rect, thumbColour);
        QApplication::style()->drawPrimitive(sign, &look, &painter);
    };
    arrow(QStyle::SC_ScrollBarSubLine, isVertical ? QStyle::PE_IndicatorArrowUp : QStyle::PE_IndicatorArrowLeft);
    arrow(QStyle::SC_ScrollBarAddLine, isVertical ? QStyle::PE_IndicatorArrowDown : QStyle::PE_IndicatorArrowRight);
    painter.restore();
}
