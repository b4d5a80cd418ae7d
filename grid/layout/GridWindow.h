#pragma once

#include "platform/geometry.h"

// What the layout asks of the window that it fills.
class GridWindow {
public:
    virtual bool IsOpen() const = 0;
    virtual CSize ClientSize() const = 0;
    virtual CSize WindowSize() const = 0;  // with the scroll bars
    virtual int FontHeight() const = 0;    // 0 without a font
    virtual void ShowScrollRange(int bar, int last, int page) = 0;
    virtual void ShowScrollPosition(int bar, int position) = 0;
    virtual void RepaintAll() = 0;
    virtual void ScrollArea(const CRect& area, int down) = 0;  // moves what is drawn there, instead of drawing it again
    virtual void RepaintArea(const CRect& area) = 0;

protected:
    ~GridWindow() = default;
};
