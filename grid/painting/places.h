#pragma once

#include "platform/geometry.h"

// Where things lie within a cell, for drawing them and for hitting them.

constexpr CRect TextArea(const CRect& cell) {
    return {cell.left + 2, cell.top + 4, cell.right - 2, cell.bottom};
}

constexpr CRect FlatButtonFace(const CRect& cell) {
    return {cell.left + 6, cell.top + 3, cell.right - 6, cell.bottom - 3};
}

constexpr CRect HeadButtonFace(const CRect& cell) {
    int height = std::min(cell.Width(), cell.Height()) - 10;
    int top = cell.top + cell.Height() / 2 - height / 2;
    return {cell.left + 6, top, cell.right - 6, top + height};
}

constexpr CRect ImageArea(const CRect& cell, CSize image) {
    return {CPoint(cell.left + cell.Width() / 2 - image.cx / 2, cell.top + cell.Height() / 2 - image.cy / 2), image};
}

constexpr CRect CheckBoxArea(const CRect& cell, int align, int side) {
    CRect area = TextArea(cell);
    int top = area.top + std::max(area.Height() - side + 1, 0) / 2;
    int size = std::min(side, area.bottom - 1 - top);
    int left = area.left + 3;
    if (align & 2)
        left = area.right - 3 - size;
    else if (align & 1)
        left = area.left + area.Width() / 2 - size / 2;
    return {left, top, left + size, top + size};
}
