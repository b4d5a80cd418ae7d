#pragma once

#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"

// Two arrows that point at the border where a dragged column would go.
class CMyDivider : public CWnd {
public:
    explicit CMyDivider(COLORREF colour) : m_colour(colour) {}
    using CWnd::Create;
    BOOL Create(int height);    // of the line between the arrows
    void MoveTo(int x, int y);  // the line's upper end, on the screen

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnPaint();

    COLORREF m_colour;
};
