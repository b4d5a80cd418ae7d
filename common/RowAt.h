#pragma once

#include <iterator>

// The record of a list's row; none when there is no such row.
template <class Rows>
auto RowAt(Rows& rows, int row) {
    return row >= 0 && row < std::ssize(rows) ? &rows[row] : nullptr;
}
