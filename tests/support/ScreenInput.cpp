/*
 * Makes Qt events by hand and sends them straight to the widget under a remembered screen
 * position. MoveTo sets the position that Press, Release and Wheel use afterwards, and m_held
 * carries the pressed buttons from one event to the next. Where no window lies, the mouse event is
 * dropped, but position and buttons are still kept. Text goes another way, to the top-level window
 * of the one with the focus.
 */
#include "tests/support/ScreenInput.h"

#include "platform/inside/window/Surface.h"
#include "platform/text/codepage.h"
#include "platform/window/CWnd.h"

#include <QCoreApplication>
#include <QInputMethodEvent>
#include <QMouseEvent>
#include <QWheelEvent>
#include <QWidget>

namespace {

QWidget* WidgetAt(CPoint screen) {
    const CWnd* window = WindowFromPoint(screen);
    return window ? WidgetUnder(window->GetTopLevelParent()->m_hWnd) : nullptr;
}

// The composed text replaces what was being composed, and the finished text is inserted; an empty
// composed text therefore ends a composition. Without a focused window nothing is sent.
void TellInputMethod(const std::string& composed, const std::string& finished) {
    QInputMethodEvent event(QString::fromStdString(Utf8FromCp949(composed)), {});
    event.setCommitString(QString::fromStdString(Utf8FromCp949(finished)));
    if (const CWnd* focused = CWnd::GetFocus())
        QCoreApplication::sendEvent(WidgetUnder(focused->GetTopLevelParent()->m_hWnd), &event);
}

}  // namespace

void ScreenInput::Send(int type, int button) {
    QWidget* widget = WidgetAt(m_place);
    if (!widget) return;
    const QPointF screen(m_place.x, m_place.y);
    QMouseEvent event(static_cast<QEvent::Type>(type), widget->mapFromGlobal(screen), screen, static_cast<Qt::MouseButton>(button),
                      static_cast<Qt::MouseButtons>(m_held), Qt::NoModifier);
    QCoreApplication::sendEvent(widget, &event);
}

void ScreenInput::MoveTo(CPoint screen) {
    m_place = screen;
    Send(QEvent::MouseMove, Qt::NoButton);
}

void ScreenInput::Press(Button button) {
    // Qt counts a button among the held ones in its press but not in its release, so m_held
    // changes before the event is sent. With Left held, pressing Right makes 1 | 2 = 3; releasing
    // Left then leaves 2.
    m_held |= button;
    Send(QEvent::MouseButtonPress, button);
}

void ScreenInput::Release(Button button) {
    m_held &= ~button;
    Send(QEvent::MouseButtonRelease, button);
}

void ScreenInput::Click(CPoint screen, Button button) {
    MoveTo(screen);
    Press(button);
    Release(button);
}

void ScreenInput::Wheel(int notches) {
    QWidget* widget = WidgetAt(m_place);
    if (!widget) return;
    const QPointF screen(m_place.x, m_place.y);
    QWheelEvent event(widget->mapFromGlobal(screen), screen, {}, {0, notches * WHEEL_DELTA}, static_cast<Qt::MouseButtons>(m_held),
                      Qt::NoModifier, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(widget, &event);
}

void ScreenInput::Compose(const std::string& cp949) {
    TellInputMethod(cp949, "");
}

void ScreenInput::Commit(const std::string& cp949) {
    TellInputMethod("", cp949);
}
