/*
 * Keeps the column formats under fixed column numbers, with a separate order that says which
 * column stands at each position, so that moving a column changes only the order. Fit and FitFixed
 * turn percentage rates into widths, and PlaceColumns adds these up into left edges. It has to run
 * again after a change of order or width, because LeftOf returns what was stored last.
 */
#include "grid/data/GridColumns.h"

#include <algorithm>
#include <numeric>

void GridColumns::Reset(int count) {
    m_formats.assign(static_cast<std::size_t>(std::max(count, 0)), {});
    m_order.resize(m_formats.size());
    std::iota(m_order.begin(), m_order.end(), 0);
    m_lefts.assign(m_formats.size(), 0);
}

CInfoColFormat* GridColumns::Find(int column) {
    return column >= 0 && column < Count() ? &m_formats[column] : nullptr;
}

int GridColumns::ColumnAt(int position) const {
    return position >= 0 && position < Count() ? m_order[position] : -1;
}

int GridColumns::PositionOf(int column) const {
    const auto found = std::find(m_order.begin(), m_order.end(), column);
    return found == m_order.end() ? -1 : static_cast<int>(found - m_order.begin());
}

// A list that misses, repeats or invents a column is refused and the present order stays, so that
// each column keeps exactly one position.
bool GridColumns::SetOrder(std::span<const int> order) {
    if (!std::is_permutation(order.begin(), order.end(), m_order.begin(), m_order.end())) return false;
    m_order.assign(order.begin(), order.end());
    return true;
}

void GridColumns::Move(int position, int target) {
    if (ColumnAt(position) < 0 || ColumnAt(target) < 0) return;
    const auto from = m_order.begin() + position;
    const auto to = m_order.begin() + target;
    // The columns in between shift by one place. From the order 0 1 2 3, moving 0 to 2 gives 1 2 0
    // 3 and moving 2 to 0 gives 2 0 1 3.
    if (position < target)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

void GridColumns::MergeInBand(int line, int column, int span, int format) {
    if (!Find(column) || span < 1) return;
    const int last = std::min(column + span, Count());
    for (int c = column; c < last; ++c) {
        CInfoColFormat& covered = m_formats[c];
        covered.mergeLine = line;
        // The first column carries the span and the covered ones 0. With 5 columns, a span of 4
        // from column 3 is cut to 2.
        covered.mergeSpan = c == column ? last - column : 0;
        covered.mergeFormat = format;
        if (c != column) covered.merged = true;
    }
}

GridColumns::Fitted GridColumns::ApplyRates(int width, bool hiddenToo) {
    int rates = 0;
    for (CInfoColFormat& column : m_formats) {
        // Rounds to the nearest pixel, which can miss the total: rates 33, 33 and 34 of 101 pixels
        // give 33, 33 and 34, one too few.
        column.width = column.visible || hiddenToo ? (column.rate * width + 50) / 100 : 0;
        if (column.visible) rates += column.rate;
    }
    const int total = VisibleWidth();
    return {total, rates == 100 && total != width};
}

GridColumns::Fitted GridColumns::Fit(int width) {
    width = std::max(width, 0);
    const Fitted fitted = ApplyRates(width, false);
    int missing = fitted.filledUp ? width - fitted.width : 0;
    // Hands out the difference pixel by pixel from the last column backwards, in as many rounds as
    // it takes. It starts only when the visible rates make 100, so there is a column with a rate
    // to take a pixel.
    while (missing != 0) {
        for (auto column = m_formats.rbegin(); column != m_formats.rend() && missing != 0; ++column) {
            if (!column->visible || column->rate == 0 || (missing < 0 && column->width == 0)) continue;
            const int pixel = missing > 0 ? 1 : -1;
            column->width += pixel;
            missing -= pixel;
        }
    }
    return fitted;
}

GridColumns::Fitted GridColumns::FitFixed(int width) {
    width = std::max(width, 0);
    const Fitted fitted = ApplyRates(width, true);
    if (!fitted.filledUp) return fitted;

    // Here the whole difference goes to one column, the first among equally wide ones. Visible
    // rates of 100 imply a visible column, so the pointer is set after the loop.
    CInfoColFormat* widest = nullptr;
    for (CInfoColFormat& column : m_formats)
        if (column.visible && (!widest || column.width > widest->width)) widest = &column;
    widest->width += width - fitted.width;
    return fitted;
}

void GridColumns::PlaceColumns() {
    int x = 0;
    for (int position = 0; position < Count(); ++position) {
        m_lefts[position] = x;
        x += Shown(position)->ShownWidth();
    }
}

int GridColumns::VisibleWidth() const {
    return WidthBefore(Count());
}

int GridColumns::WidthBefore(int position) const {
    int width = 0;
    for (int p = 0; p < position; ++p) width += Shown(p)->ShownWidth();
    return width;
}

int GridColumns::WidthOf(int column, int last) const {
    int width = 0;
    for (int c = std::max(column, 0); c <= std::min(last, Count() - 1); ++c) width += Find(c)->ShownWidth();
    return width;
}
