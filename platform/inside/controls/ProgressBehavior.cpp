/*
 * Keeps the range and position of a progress bar and answers the messages that read, change and
 * draw them. Both setters end in MoveTo, which asks for a repaint.
 */
#include "platform/inside/controls/ProgressBehavior.h"

#include "platform/controls/CProgressCtrl.h"
#include "platform/inside/paint/theme.h"

#include <algorithm>
#include <utility>

LRESULT ProgressBehavior::Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) {
    switch (message) {
        case WM_PAINT: {
            CPaintDC dc(&window);
            DrawProgress(dc, window.GetClientRect(), m_from, m_to, m_position);
            return 0;
        }
        case PBM_GETPOS: return m_position;
        case PBM_SETPOS: return MoveTo(window, static_cast<int>(wParam));
        case PBM_GETRANGE: return wParam ? m_from : m_to;
        case PBM_SETRANGE32:
            m_from = static_cast<int>(wParam);
            // std::clamp in MoveTo needs m_from <= m_to: a range of 50 to 20 is stored as 50 to
            // 50.
            m_to = std::max(m_from, static_cast<int>(lParam));
            return MoveTo(window, m_position);
    }
    return WindowBehavior::Handle(window, message, wParam, lParam);
}

int ProgressBehavior::MoveTo(CWnd& window, int position) {
    window.Invalidate();
    // Returns the old position: with 0 to 100, going from 40 to 130 stores 100 and returns 40.
    return std::exchange(m_position, std::clamp(position, m_from, m_to));
}
