/*
 * Paints standard controls with the application's Qt style and answers where the parts of a scroll
 * bar lie. Each call turns a rectangle and a look into a Qt style option, then lets the style
 * paint or measure with it. Scroll bars have an option of their own, used alike for drawing, hit
 * testing and the thumb's rectangle, so that what is seen and what is clicked agree. Nothing is
 * kept between calls.
 */
#include "platform/paint/theme.h"

#include "platform/paint/objects.h"
#include "platform/paint/qtpainting.h"

#include <QApplication>
#include <QStyle>
#include <QStyleOption>

namespace {

// The style is asked for at each use, so a changed application style shows at the next painting.
// It needs a living QApplication.
QStyle& Style() {
    return *QApplication::style();
}

// Fills the part that all Qt options have in common; callers add what their control needs. Option
// can be any QStyleOption type, so the style finds the fields it expects for the element.
template <class Option>
Option OptionFor(const RECT& rect, const ControlLook& look) {
    Option option;
    option.rect = QtRect(rect);
    option.palette = QApplication::palette();
    option.state = QStyle::State_Active;
    option.state.setFlag(QStyle::State_Enabled, look.isEnabled);
    // A disabled control doesn't light up under the pointer.
    option.state.setFlag(QStyle::State_MouseOver, look.isPointed && look.isEnabled);
    option.state.setFlag(QStyle::State_Sunken, look.isPressed);
    option.state.setFlag(QStyle::State_Raised, !look.isPressed);
    option.state.setFlag(QStyle::State_HasFocus, look.isFocused);
    // The state flag alone doesn't change the palette; this makes its colours the greyed ones.
    if (!look.isEnabled) option.palette.setCurrentColorGroup(QPalette::Disabled);
    return option;
}

void DrawPrimitive(CDC& dc, const RECT& rect, QStyle::PrimitiveElement element, const QStyleOption& option) {
    PaintWithQt(dc, rect, [&](QPainter& painter) { Style().drawPrimitive(element, &option, &painter); });
}

void DrawMark(CDC& dc, const RECT& rect, const ControlLook& look, QStyle::PrimitiveElement element) {
    auto option = OptionFor<QStyleOptionButton>(rect, look);
    // Qt tells a mark's two states by separate flags, so an unchecked one needs State_Off and not
    // just a missing State_On.
    option.state |= look.isChecked ? QStyle::State_On : QStyle::State_Off;
    DrawPrimitive(dc, rect, element, option);
}

// Indexed by the value of Direction, so the order here must stay that of the enumeration: up,
// down, left, right.
constexpr QStyle::PrimitiveElement arrows[] = {QStyle::PE_IndicatorArrowUp, QStyle::PE_IndicatorArrowDown,
                                               QStyle::PE_IndicatorArrowLeft, QStyle::PE_IndicatorArrowRight};

// Up means towards the minimum, which Qt calls subtracting, and down towards the maximum. The same
// names serve horizontal bars, where they mean left and right.
QStyle::SubControl ControlOf(ScrollPart part) {
    switch (part) {
        case ScrollPart::LineUp: return QStyle::SC_ScrollBarSubLine;
        case ScrollPart::PageUp: return QStyle::SC_ScrollBarSubPage;
        case ScrollPart::Thumb: return QStyle::SC_ScrollBarSlider;
        case ScrollPart::PageDown: return QStyle::SC_ScrollBarAddPage;
        case ScrollPart::LineDown: return QStyle::SC_ScrollBarAddLine;
        case ScrollPart::None: break;
    }
    return QStyle::SC_None;
}

// Qt's style knows scroll bars that start at 0,0.
QStyleOptionSlider OptionFor(const RECT& rect, const ScrollBarLook& look) {
    // A pressed part stays the active one even when the pointer has moved on to another.
    const ScrollPart active = look.pressed != ScrollPart::None ? look.pressed : look.hot;
    auto option = OptionFor<QStyleOptionSlider>(
        CRect(CPoint(), CRect(rect).Size()),
        {.isEnabled = look.enabled, .isPressed = look.pressed != ScrollPart::None, .isPointed = active != ScrollPart::None});
    option.orientation = look.vertical ? Qt::Vertical : Qt::Horizontal;
    option.state.setFlag(QStyle::State_Horizontal, !look.vertical);
    option.minimum = look.minimum;
    option.pageStep = std::max(look.page, 1);
    // The look's maximum includes the last page, while Qt's is the last position the thumb can
    // reach: 0 to 99 with a page of 10 gives 90. When everything fits on one page, it falls back
    // to the minimum, which also keeps the bounds of the clamp below in order.
    option.maximum = std::max(look.minimum, look.maximum - option.pageStep + 1);
    option.sliderPosition = option.sliderValue = std::clamp(look.position, option.minimum, option.maximum);
    option.singleStep = 1;
    option.subControls = QStyle::SC_All;
    // The style highlights this part alone; with nothing pressed or pointed at it is SC_None.
    option.activeSubControls = ControlOf(active);
    return option;
}

// The rectangle is relative to the bar's own corner, as the option is. Callers shift it or their
// point by the corner of the real rectangle.
QRect PartOf(const QStyleOptionSlider& option, QStyle::SubControl part) {
    return Style().subControlRect(QStyle::CC_ScrollBar, &option, part);
}

}  // namespace

void DrawPushButton(CDC& dc, const RECT& rect, const ControlLook& look) {
    auto option = OptionFor<QStyleOptionButton>(rect, look);
    if (look.isDefault) option.features = QStyleOptionButton::DefaultButton;
    DrawPrimitive(dc, rect, QStyle::PE_PanelButtonCommand, option);
}

void DrawCheckMark(CDC& dc, const RECT& rect, const ControlLook& look) {
    DrawMark(dc, rect, look, QStyle::PE_IndicatorCheckBox);
}

void DrawRadioMark(CDC& dc, const RECT& rect, const ControlLook& look) {
    DrawMark(dc, rect, look, QStyle::PE_IndicatorRadioButton);
}

CSize GetMarkSize() {
    return {Style().pixelMetric(QStyle::PM_IndicatorWidth), Style().pixelMetric(QStyle::PM_IndicatorHeight)};
}

void DrawEditFrame(CDC& dc, const RECT& rect, const ControlLook& look) {
    auto option = OptionFor<QStyleOptionFrame>(rect, look);
    option.lineWidth = 1;
    // The frame looks sunken whether or not the look is pressed, since it surrounds a field to
    // type in.
    option.state |= QStyle::State_Sunken;
    DrawPrimitive(dc, rect, QStyle::PE_PanelLineEdit, option);
}

void DrawProgress(CDC& dc, const RECT& rect, int minimum, int maximum, int position) {
    // An empty look means enabled and neither pressed, pointed at nor focused.
    auto option = OptionFor<QStyleOptionProgressBar>(rect, {});
    option.state |= QStyle::State_Horizontal;
    option.minimum = minimum;
    option.maximum = maximum;
    option.progress = position;
    PaintWithQt(dc, rect, [&](QPainter& painter) { Style().drawControl(QStyle::CE_ProgressBar, &option, &painter); });
}

void DrawArrow(CDC& dc, const RECT& rect, const ControlLook& look, Direction direction) {
    DrawPrimitive(dc, rect, arrows[static_cast<int>(direction)], OptionFor<QStyleOption>(rect, look));
}

int ScrollBarThickness() {
    return Style().pixelMetric(QStyle::PM_ScrollBarExtent);
}

void DrawScrollBar(CDC& dc, const RECT& rect, const ScrollBarLook& look) {
    const QStyleOptionSlider option = OptionFor(rect, look);
    PaintWithQt(dc, rect, [&](QPainter& painter) {
        // The option starts at 0,0, so the painter moves to the bar's corner instead.
        painter.translate(rect.left, rect.top);
        Style().drawComplexControl(QStyle::CC_ScrollBar, &option, &painter);
    });
}

ScrollPart ScrollPartAt(const RECT& rect, const ScrollBarLook& look, POINT point) {
    const QStyleOptionSlider option = OptionFor(rect, look);
    // The first part that contains the point wins, the thumb before the rest. The point is made
    // relative to the bar: with a left edge of 100, an x of 105 is tested as 5.
    for (const ScrollPart part :
         {ScrollPart::Thumb, ScrollPart::LineUp, ScrollPart::LineDown, ScrollPart::PageUp, ScrollPart::PageDown})
        if (PartOf(option, ControlOf(part)).contains(point.x - rect.left, point.y - rect.top)) return part;
    return ScrollPart::None;
}

CRect ScrollThumb(const RECT& rect, const ScrollBarLook& look) {
    // Moved back from the bar's own coordinates to those of the given rectangle.
    return RectOf(PartOf(OptionFor(rect, look), QStyle::SC_ScrollBarSlider).translated(rect.left, rect.top));
}
