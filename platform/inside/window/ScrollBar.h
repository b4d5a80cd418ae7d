#pragma once

#include "platform/geometry.h"
#include "platform/window/styles.h"

class QPainter;
class QStyleOptionSlider;

// A scroll bar's numbers, and where its parts lie. It moves only when its owner says so; while its thumb is held, the thumb follows
// the pointer.
class ScrollBar {
public:
    void Set(const SCROLLINFO& info);
    void Get(SCROLLINFO& info) const;

    int Position() const { return m_info.nPos; }
    bool IsNeeded() const;  // whether there is anything to scroll
    bool StaysWhenIdle() const { return m_stays; }

    CRect Thumb(const CRect& area, bool isVertical) const;  // from the area's corner

    // The code of the part at a point (SB_LINEUP, SB_PAGEUP, SB_THUMBTRACK ...), or -1. The area is that of the whole bar.
    int PartAt(const CRect& area, bool isVertical, CPoint point) const;

    void StartTracking(const CRect& area, bool isVertical, CPoint point);
    bool Track(const CRect& area, bool isVertical, CPoint point);  // whether the thumb stands elsewhere now
    void StopTracking() { m_isTracked = false; }

    void Paint(QPainter& painter, const CRect& area, bool isVertical, bool isEnabled, int pressedPart) const;

private:
    int LastPosition() const;
    QStyleOptionSlider Option(const CRect& area, bool isVertical) const;

    SCROLLINFO m_info{.nMax = 100};
    bool m_stays = false;
    bool m_isTracked = false;
    int m_grip = 0;  // where in the thumb the pointer holds it
};
