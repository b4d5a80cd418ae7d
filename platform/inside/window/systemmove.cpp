#include "platform/inside/window/systemmove.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/keys.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/inside/window/x11screen.h"

#include <QGuiApplication>
#include <QPointer>
#include <QTimer>
#include <QWindow>

#include <utility>

namespace {

constexpr int lastPlaceTime = 100;  // ms that the window manager gets to tell where it left the window

HWND moving = nullptr;
bool isAskedFor = false;  // by the window itself, which gets no input meanwhile
unsigned moves = 0;

Qt::Edges EdgesOf(int hitCode) {
    switch (hitCode) {
        case HTLEFT: return Qt::LeftEdge;
        case HTRIGHT: return Qt::RightEdge;
        case HTTOP: return Qt::TopEdge;
        case HTTOPLEFT: return Qt::TopEdge | Qt::LeftEdge;
        case HTTOPRIGHT: return Qt::TopEdge | Qt::RightEdge;
        case HTBOTTOM: return Qt::BottomEdge;
        case HTBOTTOMLEFT: return Qt::BottomEdge | Qt::LeftEdge;
        case HTBOTTOMRIGHT: return Qt::BottomEdge | Qt::RightEdge;
        default: return {};
    }
}

void TakePointerBack() {
    const Window* window = WindowTree::Find(moving);
    if (window && window->surface && isAskedFor) CancelSystemMove(window->surface->winId());
    isAskedFor = false;
}

void EndSystemMove() {
    TakePointerBack();
    const Window* window = WindowTree::Find(std::exchange(moving, nullptr));
    if (window) CallWindow(window->handle, WM_EXITSIZEMOVE, 0, 0);
    ProgramDeactivated();  // the window manager may have had the keyboard to itself meanwhile
}

// Whoever moves the window gets the release of the button: the screen is asked for it.
void EndWithButton(unsigned move) {
    const auto end = [move] {
        if (move == moves) EndSystemMove();
    };
    QTimer::singleShot(lastPlaceTime, qGuiApp, [=] {
        if (IsLeftButtonStillDown()) return EndWithButton(move);
        QTimer::singleShot(lastPlaceTime, qGuiApp, [=] { QueueNews(end); });
    });
}

}  // namespace

void StartSystemMove(Window& top, int hitCode) {
    const QPointer<QWindow> surface = top.surface ? top.surface->windowHandle() : nullptr;
    if (!surface || (top.style & (WS_MINIMIZE | WS_MAXIMIZE))) return;
    // After a short click the window manager would wait for a release that has been.
    if (!IsLeftButtonStillDown()) return;
    const HWND handle = top.handle;
    CallWindow(handle, WM_ENTERSIZEMOVE, 0, 0);
    if (!surface || !WindowTree::Find(handle)) return;
    const Qt::Edges edges = EdgesOf(hitCode);
    moving = handle;
    isAskedFor = true;
    if (!(edges ? surface->startSystemResize(edges) : surface->startSystemMove())) return EndSystemMove();
    EndWithButton(++moves);
}

void FollowSystemMove(HWND top) {
    if (moving) return;
    moving = top;
    isAskedFor = false;
    PostMessage(top, WM_ENTERSIZEMOVE);
    EndWithButton(++moves);
}

void EndSystemMoveByPress() {
    if (!IsSystemMoving()) return;
    TakePointerBack();
    ++moves;
    QueueNews(EndSystemMove);
}

bool IsSystemMoving() {
    return moving && isAskedFor;
}
