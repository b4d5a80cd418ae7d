/*
 * Serves as the least a Qt program can do to show a window: the process ends inside its first
 * paint, so exec never gets to return.
 */
#include <QApplication>
#include <QPainter>
#include <QWidget>

#include <unistd.h>

namespace {

class PlainWindow : public QWidget {
    void paintEvent(QPaintEvent*) override {
        QPainter(this).drawText(rect(), Qt::AlignCenter, "아이디");
        _exit(0);
    }
};

}  // namespace

// Shows a word in a window and ends.
int ShowPlainWindow(int argc, char** argv) {
    QApplication application(argc, argv);
    PlainWindow window;
    window.resize(400, 440);
    window.show();
    return application.exec();
}
