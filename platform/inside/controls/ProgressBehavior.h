/*
 * Holds a progress bar's range and position; the position stays between m_from and m_to, both
 * included.
 */
#pragma once

#include "platform/inside/window/WindowClass.h"

// "msctls_progress32"
class ProgressBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    int MoveTo(CWnd& window, int position);

    int m_from = 0;
    int m_to = 100;
    int m_position = 0;
};
