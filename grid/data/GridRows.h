#pragma once

#include "grid/data/CInfoBodyRow.h"
#include "grid/data/CInfoColFormat.h"

#include <string_view>

// The body's rows in the order in which they are shown.
class GridRows {
public:
    int Count() const { return static_cast<int>(m_rows.size()); }
    CInfoBodyRow* Find(int row);  // none outside
    const CInfoBodyRow* Find(int row) const { return const_cast<GridRows*>(this)->Find(row); }
    CInfoBodyCol* Find(int row, int column);
    int FindEdited() const;  // -1 none
    const CInfoBodyCol* Find(int row, int column) const { return const_cast<GridRows*>(this)->Find(row, column); }

    void Insert(int row, int columns, COLORREF fore);
    void Delete(int row, int count);
    void Clear();
    void Move(int from, int to);
    void SetColumnCount(int columns, COLORREF fore);

    // The row whose text equals the searched one, or whose number does; -1 none. fromRow is the first that counts.
    int FindFirst(int fromRow, int column, std::string_view text, bool numeric) const;
    int FindLast(int fromRow, int column, std::string_view text, bool numeric) const;

    // Rows with equal keys keep their order. Empty texts come last.
    void Sort(const std::vector<SortKey>& keys, bool descending);

private:
    std::vector<std::unique_ptr<CInfoBodyRow>> m_rows;
};
