/*
 * Paints standard controls by turning a ControlLook into a Qt style option and handing that to the
 * application's style. Drawing goes through PaintWithQt, whose painter is already shifted, so the
 * option keeps the caller's rectangle. Style and palette are fetched for each drawing, and a
 * changed theme shows the next time a control is painted.
 */
#include "platform/inside/paint/theme.h"

#include "platform/inside/paint/objects.h"
#include "platform/inside/paint/qtpainting.h"

#include <QApplication>
#include <QStyle>
#include <QStyleOption>

namespace {

QStyle& Style() {
    return *QApplication::style();
}

// Option must be the type that the drawn element expects, since styles look for their extra fields
// by that type.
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
    // The state flag alone doesn't change colours; styles take them from the palette's current
    // group.
    if (!look.isEnabled) option.palette.setCurrentColorGroup(QPalette::Disabled);
    return option;
}

// The option travels by reference: a copy as plain QStyleOption would lose the button's fields.
void DrawPrimitive(CDC& dc, const RECT& rect, QStyle::PrimitiveElement element, const QStyleOption& option) {
    PaintWithQt(dc, rect, [&](QPainter& painter) { Style().drawPrimitive(element, &option, &painter); });
}

void DrawMark(CDC& dc, const RECT& rect, const ControlLook& look, QStyle::PrimitiveElement element) {
    auto option = OptionFor<QStyleOptionButton>(rect, look);
    // One of the two is set in each case, so an unchecked mark is stated and not just left open.
    option.state |= look.isChecked ? QStyle::State_On : QStyle::State_Off;
    DrawPrimitive(dc, rect, element, option);
}

// Indexed by Direction, so both must keep the same order: Down is 1 and finds the second arrow.
constexpr QStyle::PrimitiveElement arrows[] = {QStyle::PE_IndicatorArrowUp, QStyle::PE_IndicatorArrowDown,
                                               QStyle::PE_IndicatorArrowLeft, QStyle::PE_IndicatorArrowRight};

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

// Asked without an option or widget, so this is the style's general size.
CSize GetMarkSize() {
    return {Style().pixelMetric(QStyle::PM_IndicatorWidth), Style().pixelMetric(QStyle::PM_IndicatorHeight)};
}

void DrawProgress(CDC& dc, const RECT& rect, int minimum, int maximum, int position) {
    auto option = OptionFor<QStyleOptionProgressBar>(rect, {});
    // The style reads the bar's direction from this flag. The option's text stays switched off by
    // default, so no percentage is painted.
    option.state |= QStyle::State_Horizontal;
    option.minimum = minimum;
    option.maximum = maximum;
    option.progress = position;
    PaintWithQt(dc, rect, [&](QPainter& painter) { Style().drawControl(QStyle::CE_ProgressBar, &option, &painter); });
}

void DrawArrow(CDC& dc, const RECT& rect, const ControlLook& look, Direction direction) {
    DrawPrimitive(dc, rect, arrows[static_cast<int>(direction)], OptionFor<QStyleOption>(rect, look));
}
