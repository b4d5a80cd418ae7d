#pragma once

#include "platform/inside/window/MessageQueue.h"

#include <QBasicTimer>
#include <QEventLoop>
#include <QObject>

// Joins the windows' queue with Qt's event loop (private to the layer). Our loops let Qt work now and then and whenever they wait.
// Inside a loop of Qt's own, a dialog's for instance, the pump hands out the messages itself.
class QtPump : public QObject {
public:
    explicit QtPump(MessageQueue& queue) : m_queue(queue) {}

    void Call();            // from any thread: has Qt's loop look at the queue
    void LetQtWork();       // on what is waiting
    void LetQtWorkIfDue();  // cheap: asked for each message
    void WaitInQt();        // until an event has come
    void KeepGoing();       // a message is being handed out: a loop that its handler starts shall find the rest

protected:
    bool event(QEvent* event) override;

private:
    void Work(QEventLoop::ProcessEventsFlags flags);
    void HandOut();
    void WatchTimers();

    MessageQueue& m_queue;
    QBasicTimer m_timer;
    std::optional<TimerList::Moment> m_watched;  // when m_timer will fire
    int m_ownLoop = -1;                          // the level of Qt's loops at which one of ours is letting Qt work
    bool m_wasCalled = false;                    // the event that Call posted is used up
    DWORD m_lastWork = 0;
};
