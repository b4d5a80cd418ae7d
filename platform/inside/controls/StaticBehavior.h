/*
 * Declares the message handling of a label; OnPaint is static because no state is kept.
 */
#pragma once

#include "platform/inside/window/WindowClass.h"

// "Static": a label.
class StaticBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    static void OnPaint(CWnd& window);
};
