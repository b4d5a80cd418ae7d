#include "platform/inside/window/systemmove.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/keys.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/SurfaceWidget.h"

#include <QGuiApplication>
#include <QTimer>
#include <QWindow>

#include <utility>

namespace {

constexpr int lastPlaceTime = 100;  // ms that the window manager gets to tell where it left the window

HWND moving = nullptr;    // by us
HWND followed = nullptr;  // by the window manager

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

void WatchFollowed() {
    QTimer::singleShot(lastPlaceTime, qGuiApp, [] {
        if (IsLeftButtonStillDown()) return WatchFollowed();
        QueueNews([] { CallWindow(std::exchange(followed, nullptr), WM_EXITSIZEMOVE, 0, 0); });
    });
}

}  // namespace

void StartSystemMove(Window& top, int hitCode) {
    QWindow* surface = top.surface ? top.surface->windowHandle() : nullptr;
    if (!surface || (top.style & (WS_MINIMIZE | WS_MAXIMIZE))) return;
    // After a short click the window manager would wait for a release that has been.
    if (!IsLeftButtonStillDown()) return;
    const HWND handle = top.handle;
    CallWindow(handle, WM_ENTERSIZEMOVE, 0, 0);
    const Qt::Edges edges = EdgesOf(hitCode);
    moving = handle;
    if (!(edges ? surface->startSystemResize(edges) : surface->startSystemMove())) EndSystemMove();
}

bool IsSystemMoving() {
    return moving;
}

void SystemMoveReleased() {
    QTimer::singleShot(lastPlaceTime, qGuiApp, [] { QueueNews(EndSystemMove); });
}

void EndSystemMove() {
    const HWND window = std::exchange(moving, nullptr);
    if (!window) return;
    CallWindow(window, WM_EXITSIZEMOVE, 0, 0);
    // The window manager had the keyboard to itself meanwhile.
    if (QGuiApplication::applicationState() != Qt::ApplicationActive) ProgramDeactivated();
}

void FollowSystemMove(HWND top) {
    if (moving || followed || !IsLeftButtonStillDown()) return;
    followed = top;
    WatchFollowed();
    CallWindow(top, WM_ENTERSIZEMOVE, 0, 0);
}
