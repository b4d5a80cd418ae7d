#pragma once

#include "platform/inside/window/Window.h"

#include <QElapsedTimer>
#include <QWidget>

// A top-level window on the screen: shows its picture and passes on what the user and the window manager do.
class SurfaceWidget : public QWidget {
public:
    explicit SurfaceWidget(Window& window);

    void Show();  // once its windows have drawn themselves, or when somebody needs it on the screen
    void ShowNow();
    void Hide();
    void Place(const CRect& frame);
    void StayOnTop(bool stays);
    void Shape(const std::optional<QRegion>& shape);
    void BringForward();
    bool IsComingForward() const;  // the screen has been asked for it, or will be once it shows

    void Touch(const QRect& area);  // this part of the picture has changed
    void Flush();
    void FlushIfLate();        // so that who draws without ever waiting for a message is seen
    static void FlushDrawn();  // all that waited for the windows to be drawn
    // Its window has gone. It hides at once and ends when nothing of the toolkit's runs in it any more.
    static void LetGo(std::unique_ptr<SurfaceWidget> surface);
    void ComposeAt(std::optional<QRect> caret);  // where composed text appears; none: nowhere

protected:
    bool event(QEvent* event) override;
    void paintEvent(QPaintEvent* event) override;
    void moveEvent(QMoveEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void changeEvent(QEvent* event) override;
    void closeEvent(QCloseEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override { mousePressEvent(event); }
    void mouseReleaseEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void leaveEvent(QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void inputMethodEvent(QInputMethodEvent* event) override;
    QVariant inputMethodQuery(Qt::InputMethodQuery query) const override;
    bool focusNextPrevChild(bool) override { return false; }

private:
    void FollowSoon();
    void FollowOnceSettled();
    void FollowState();
    void FollowPlace();
    void CutToPicture();
    void FlushSoon();
    const Window* Mine() const;

    HWND m_window;
    std::optional<QRect> m_caret;
    QRegion m_touched;
    bool m_isFlushDue = false;
    bool m_isShowDue = false;
    bool m_isFollowDue = false;
    bool m_isBlended = true;  // the screen blends a translucent window; else it is cut to shape
    QElapsedTimer m_sinceFlush;
    QElapsedTimer m_sinceAsked;  // to bring it forward
    QRect m_wanted;              // where it was told to be; the window manager's older news are passed over until it is there
    QElapsedTimer m_sinceWanted;
};

std::shared_ptr<QImage> PictureOf(Window& topLevel);  // as large as its frame
