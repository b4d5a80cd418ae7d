#pragma once

#include "grid/data/CInfoColFormat.h"

#include <span>
#include <vector>

// The columns, the order in which they are shown and the room they take. A position counts what is shown from the left.
class GridColumns {
public:
    void Reset(int count);
    int Count() const { return static_cast<int>(m_formats.size()); }

    CInfoColFormat* Find(int column);  // none outside
    const CInfoColFormat* Find(int column) const { return const_cast<GridColumns*>(this)->Find(column); }
    CInfoColFormat* Shown(int position) { return Find(ColumnAt(position)); }
    const CInfoColFormat* Shown(int position) const { return Find(ColumnAt(position)); }

    int ColumnAt(int position) const;  // -1 outside
    int PositionOf(int column) const;  // -1 outside
    bool SetOrder(std::span<const int> order);
    void Move(int position, int target);

    void MergeInBand(int line, int column, int span, int format);

    // Widths by the rates; those that make 100 percent fill the width to the pixel. True when it had to be filled up.
    struct Fitted {
        int width;  // before filling up
        bool filledUp;
    };
    Fitted Fit(int width);
    Fitted FitFixed(int width);
    void PlaceColumns();

    int VisibleWidth() const;
    int LeftOf(int position) const { return m_lefts[position]; }
    int WidthBefore(int position) const;  // of the visible columns
    int WidthOf(int column, int last) const;

private:
    Fitted ApplyRates(int width, bool hiddenToo);

    std::vector<CInfoColFormat> m_formats;
    std::vector<int> m_order;  // the column at each position
    std::vector<int> m_lefts;  // by position
};
