#include "platform/window/sizing.h"

#include "platform/inside/window/SurfaceWidget.h"
#include "platform/inside/window/WindowTree.h"

void SetSmallestSize(const CWnd& window, CSize size) {
    Window* found = WindowTree::Find(&window);
    if (!found) return;
    found->smallest = size;
    if (found->surface) found->surface->setMinimumSize(size.cx, size.cy);
}
