/*
 * Times a batch of posted messages through our own window queue beside the same number of events
 * through Qt's. Each side posts its whole batch to itself first and then runs its loop until a
 * countdown reaches zero, so a round covers both posting and delivery. The program ends with 0
 * when our rate is at least Qt's.
 */
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"

#include <QCoreApplication>
#include <QEvent>
#include <QEventLoop>
#include <QObject>

namespace {

constexpr int count = 500000;
constexpr UINT counted = 0x8001;

class CountingWindow : public CWnd {
public:
    CountingWindow() { Create("Counter", "", WS_POPUP, CRect(0, 0, 10, 10), nullptr, 0); }

    void Run() {
        m_left = count;
        for (int i = 0; i < count; ++i) ::PostMessage(m_hWnd, counted);
        RunMessageLoop();
    }

protected:
    const MessageTable& Messages() const override {
        // Starts from CWnd's own table, so that the base class's handlers stay in force beside the
        // counter.
        static const MessageTable table = MessageTable::After(CWnd::Messages()).On(counted, &CountingWindow::Count);
        return table;
    }

private:
    void Count() {
        if (--m_left == 0) PostQuitMessage(0);
    }

    int m_left = 0;
};

class CountingObject : public QObject {
public:
    void Run() {
        m_left = count;
        // The queue takes ownership and deletes each event once it is delivered, so every one has
        // to come from the heap.
        for (int i = 0; i < count; ++i) QCoreApplication::postEvent(this, new QEvent(QEvent::User));
        m_loop.exec();
    }

protected:
    bool event(QEvent* event) override {
        if (event->type() != QEvent::User) return QObject::event(event);
        if (--m_left == 0) m_loop.quit();
        return true;
    }

private:
    QEventLoop m_loop;
    int m_left = 0;
};

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        CountingWindow window;
        CountingObject object;
        const Comparison times = Compare(
            9, [&] { window.Run(); }, [&] { object.Run(); });
        // Both sides handle the same number of messages, so the times turned round give the rates:
        // 0.10 s for Qt and 0.05 s for ours make 2.
        const double ratio = times.yardstick / times.ours;
        std::printf("message-post %.2f %s 1 (%.1f M/s, Qt %.1f M/s)\n", ratio, ratio >= 1 ? ">=" : "<", count / times.ours / 1e6,
                    count / times.yardstick / 1e6);
        return ratio >= 1 ? 0 : 1;
    });
}
