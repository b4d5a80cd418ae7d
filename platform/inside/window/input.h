#pragma once

#include "platform/types.h"

#include <functional>

class QInputMethodEvent;
class QKeyEvent;
class QMouseEvent;
class QWheelEvent;

// What the user does, kept in order until the queue takes it; only then is it aimed at a window (private to the layer).

void QueueMouse(HWND topLevel, const QMouseEvent& event, bool isPress);
void QueueWheel(HWND topLevel, const QWheelEvent& event);
void QueueLeave();
// What the screen says of windows, told in its turn: never inside an event of the toolkit, so that it may end any window.
void QueueNews(std::function<void()> tell);
void QueueKey(const QKeyEvent& event);
void QueueComposition(const QInputMethodEvent& event);

// Ends a running composition; its text reaches the window it was typed in. Where the focus moves on, that is at once.
void FinishComposition(bool atOnce);
