#include "platform/window/sizing.h"

#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

#include <algorithm>

void SetSmallestSize(const CWnd& window, CSize size) {
    Window* found = WindowTree::Find(&window);
    if (!found) return;
    found->smallest = size;
    if (found->surface) found->surface->setMinimumSize(size.cx, size.cy);
}

CSize FitIntoScreen(CWnd& window) {
    const CRect frame = window.GetWindowRect(), screen = GetWorkArea(frame.TopLeft());
    const CSize size(std::min(frame.Width(), screen.Width()), std::min(frame.Height(), screen.Height()));
    if (size != frame.Size()) window.SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    return size;
}
