#pragma once

#include "platform/types.h"

#include <algorithm>

struct POINT {
    LONG x = 0;
    LONG y = 0;
    bool operator==(const POINT&) const = default;
};

struct SIZE {
    LONG cx = 0;
    LONG cy = 0;
    bool operator==(const SIZE&) const = default;
};

struct RECT {
    LONG left = 0;
    LONG top = 0;
    LONG right = 0;
    LONG bottom = 0;
    bool operator==(const RECT&) const = default;
};

struct CSize : SIZE {
    constexpr CSize() = default;
    constexpr CSize(int width, int height) : SIZE{width, height} {}
    constexpr CSize(const SIZE& size) : SIZE(size) {}
};

struct CPoint : POINT {
    constexpr CPoint() = default;
    constexpr CPoint(int left, int top) : POINT{left, top} {}
    constexpr CPoint(const POINT& point) : POINT(point) {}
    explicit constexpr CPoint(LPARAM packed) : POINT{GET_X_LPARAM(packed), GET_Y_LPARAM(packed)} {}

    constexpr void Offset(int dx, int dy) { x += dx, y += dy; }
    constexpr CPoint operator+(const POINT& other) const { return {x + other.x, y + other.y}; }
    constexpr CPoint operator-(const POINT& other) const { return {x - other.x, y - other.y}; }
};

// Right and bottom lie just outside.
struct CRect : RECT {
    constexpr CRect() = default;
    constexpr CRect(int l, int t, int r, int b) : RECT{l, t, r, b} {}
    constexpr CRect(const RECT& rect) : RECT(rect) {}
    constexpr CRect(const POINT& corner, const SIZE& size) : RECT{corner.x, corner.y, corner.x + size.cx, corner.y + size.cy} {}

    constexpr int Width() const { return right - left; }
    constexpr int Height() const { return bottom - top; }
    constexpr CSize Size() const { return {Width(), Height()}; }
    constexpr CPoint TopLeft() const { return {left, top}; }
    constexpr CPoint CenterPoint() const { return {(left + right) / 2, (top + bottom) / 2}; }

    constexpr bool IsRectEmpty() const { return right <= left || bottom <= top; }
    constexpr bool PtInRect(const POINT& p) const { return p.x >= left && p.x < right && p.y >= top && p.y < bottom; }

    constexpr void SetRect(int l, int t, int r, int b) { *this = CRect(l, t, r, b); }
    constexpr void SetRectEmpty() { *this = CRect(); }
    constexpr void OffsetRect(int dx, int dy) { left += dx, right += dx, top += dy, bottom += dy; }
    constexpr void InflateRect(int dx, int dy) { left -= dx, right += dx, top -= dy, bottom += dy; }
    constexpr void DeflateRect(int dx, int dy) { InflateRect(-dx, -dy); }

    constexpr CRect operator&(const RECT& other) const {
        CRect common(std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                     std::min(bottom, other.bottom));
        return common.IsRectEmpty() ? CRect() : common;
    }
    constexpr CRect operator|(const RECT& other) const {
        if (IsRectEmpty()) return other;
        if (CRect(other).IsRectEmpty()) return *this;
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right), std::max(bottom, other.bottom)};
    }
};
