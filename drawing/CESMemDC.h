#pragma once

#include "platform/paint/CDC.h"

// Draws into a bitmap, which appears on the target at once when this ends. Both use the same coordinates.
// Without a bitmap nothing is drawn.
class CESMemDC : public CDC {
public:
    CESMemDC(CDC* target, CBitmap* bitmap, int width, int height, int copyBack = 1);
    CESMemDC(CDC* target, CBitmap* bitmap, const RECT& area, int copyBack = 1);
    ~CESMemDC() override;

private:
    CDC* m_target;
    CBitmap* m_old = nullptr;
    CRect m_area;
    bool m_copyBack;
};
