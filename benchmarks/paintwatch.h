/*
 * Filters the events of the whole application to learn when a top-level widget has painted, and
 * lets a caller wait for that in either our loop or Qt's. With wakesOurLoop set, the note also
 * posts a message, so that a waiting GetMessage returns and the flag is looked at again.
 */
#pragma once

#include "platform/inside/window/seam.h"
#include "platform/window/CWnd.h"
#include "store/Ledgerbase.h"

#include <QApplication>
#include <QTimer>
#include <QWidget>

#include <utility>

// True once a window has painted itself.
class PaintWatch : public QObject {
public:
    PaintWatch() { qApp->installEventFilter(this); }
    bool wakesOurLoop = false;
    // Reading takes the flag down, so each wait needs a paint of its own.
    bool HasPainted() { return std::exchange(m_hasPainted, false); }

    void WaitInOurLoop() {
        MSG message;
        while (!HasPainted() && GetMessage(&message)) RouteMessage(message);
    }
    void WaitInQts() {
        while (!HasPainted()) QApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }

private:
    bool eventFilter(QObject* object, QEvent* event) override {
        // A filter sees the event before the widget does, so the zero timer puts the note off
        // until the painting is over.
        if (event->type() == QEvent::Paint && object->isWidgetType() && static_cast<QWidget*>(object)->isWindow())
            QTimer::singleShot(0, this, [this] {
                m_hasPainted = true;
                if (wakesOurLoop) GetMainFrame()->PostMessage(WM_NULL);
            });
        return false;
    }
    bool m_hasPainted = false;
};
