/*
 * Lets the windows' queue and Qt's event loop drive each other on one thread. A wake of the queue
 * becomes a posted Qt event, and the queue's next timer becomes a Qt timer. When either arrives,
 * event runs the waiting calls, and hands out messages only if a loop other than ours is running,
 * which it tells by the loop level that Work noted.
 */
#include "platform/inside/window/QtPump.h"

#include "platform/inside/window/seam.h"

#include <QApplication>
#include <QDialog>
#include <QThread>
#include <QTimerEvent>

#include <algorithm>
#include <utility>

namespace {

constexpr DWORD turn = 10;  // milliseconds that messages or Qt's events have to themselves

// Rejecting the dialogs ends their loops, so that control returns to the loop that is to see
// WM_QUIT.
void CloseQtDialogs() {
    for (QWidget* widget : QApplication::topLevelWidgets())
        if (auto* dialog = qobject_cast<QDialog*>(widget); dialog && dialog->isVisible()) dialog->reject();
}

}  // namespace

void QtPump::Call() {
    QCoreApplication::postEvent(this, new QEvent(QEvent::User));
}

void QtPump::LetQtWork() {
    Work(QEventLoop::AllEvents);
}

void QtPump::LetQtWorkIfDue() {
    // Unsigned subtraction survives the wrap of the tick count: from 4294967290 to 6 is 12, which
    // is due.
    if (GetTickCount() - m_lastWork >= turn) LetQtWork();
}

void QtPump::WaitInQt() {
    // Without this Qt could sleep past a timer that only the queue knows of.
    WatchTimers();
    Work(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents);
}

void QtPump::Work(QEventLoop::ProcessEventsFlags flags) {
    // The outer level is put back afterwards, since a handler may run a loop of ours within this
    // one.
    const int outer = std::exchange(m_ownLoop, QThread::currentThread()->loopLevel());
    QCoreApplication::processEvents(flags);
    m_ownLoop = outer;
    // Qt itself deletes these only in loops that it runs. By now it knows which window is active in place of one that goes.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    m_lastWork = GetTickCount();
}

void QtPump::KeepGoing() {
    // Once Call's event is used up, a Qt loop started by the handler would not hear of messages
    // already waiting; a new wake posts another event.
    if (std::exchange(m_wasCalled, false)) m_queue.Wake();
}

void QtPump::WatchTimers() {
    const auto due = m_queue.timers.NextDue();
    if (due == m_watched) return;
    m_watched = due;
    if (!due) return m_timer.stop();
    // A timer further off than 1000000 ms fires early; it is then simply set again for the rest.
    m_timer.start(static_cast<int>(std::clamp<TimerList::Moment>(*due - TimerList::Now(), 0, 1000000)), Qt::PreciseTimer, this);
}

bool QtPump::event(QEvent* event) {
    const bool isCall = event->type() == QEvent::User;
    if (!isCall && event->type() != QEvent::Timer) return QObject::event(event);
    if (isCall) {
        const std::lock_guard lock(m_queue.m_lock);
        // Cleared before the calls run, so that anything arriving from here on posts a new event.
        m_queue.m_isWoken = false;
        m_wasCalled = true;
    } else {
        m_timer.stop();
        m_watched.reset();
    }
    m_queue.RunCalls();
    const bool isInOwnLoop = m_ownLoop == QThread::currentThread()->loopLevel();
    if (!isInOwnLoop) HandOut();
    return true;
}

void QtPump::HandOut() {
    const DWORD start = GetTickCount();
    MSG message;
    while (GetTickCount() - start < turn) {
        if (!m_queue.Take(&message, {}, true)) {
            // The quit message is only looked at, so the loop that is meant to end still finds it.
            if (m_queue.TakeQuit(&message, false)) CloseQtDialogs();
            return WatchTimers();
        }
        // Woken before the handler runs, so that a loop inside it, or the next round after this
        // turn is over, goes on with the rest.
        m_queue.Wake();
        RouteMessage(message);
    }
}
