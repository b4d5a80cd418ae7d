/*
 * Owns the rows through pointers in the order shown, so inserting, moving or deleting shifts
 * pointers and leaves the other rows at their addresses. Both Find methods return null outside the
 * range, and Move and the searches build on that. Insert and Delete take their positions as given,
 * so the caller has to pass valid ones.
 */
#include "grid/data/GridRows.h"

#include "grid/data/numbers.h"

#include <algorithm>

namespace {

std::unique_ptr<CInfoBodyRow> NewRow(int columns, COLORREF fore) {
    auto row = std::make_unique<CInfoBodyRow>();
    row->cells.resize(static_cast<std::size_t>(columns));
    for (CInfoBodyCol& cell : row->cells) cell.fore = fore;
    return row;
}

// Whether a cell holds what is searched for.
class Match {
public:
    // The searched number is read once, not per row. In a numeric search "1,000" finds "1000", and
    // a text without a number counts as 0. The text is only viewed and must outlive the search.
    Match(std::string_view text, bool numeric) : m_text(text), m_numeric(numeric), m_number(numeric ? NumberIn(text) : 0) {}
    bool operator()(const CInfoBodyCol* cell) const {
        return cell && (m_numeric ? NumberIn(cell->text) == m_number : cell->text == m_text);
    }

private:
    std::string_view m_text;
    bool m_numeric;
    double m_number;
};

}  // namespace

CInfoBodyRow* GridRows::Find(int row) {
    return row >= 0 && row < Count() ? m_rows[row].get() : nullptr;
}

CInfoBodyCol* GridRows::Find(int row, int column) {
    CInfoBodyRow* found = Find(row);
    return found && column >= 0 && column < static_cast<int>(found->cells.size()) ? &found->cells[column] : nullptr;
}

int GridRows::FindEdited() const {
    const auto found = std::find_if(m_rows.begin(), m_rows.end(), [](auto& row) { return row->isEdited; });
    return found == m_rows.end() ? -1 : static_cast<int>(found - m_rows.begin());
}

// The row may equal Count(), which appends.
void GridRows::Insert(int row, int columns, COLORREF fore) {
    m_rows.insert(m_rows.begin() + row, NewRow(columns, fore));
}

void GridRows::Delete(int row, int count) {
    m_rows.erase(m_rows.begin() + row, m_rows.begin() + row + count);
}

void GridRows::Clear() {
    m_rows.clear();
}

void GridRows::Move(int from, int to) {
    if (!Find(from) || !Find(to)) return;
    const auto source = m_rows.begin() + from;
    const auto target = m_rows.begin() + to;
    if (from < to)
        std::rotate(source, source + 1, target + 1);
    else
        std::rotate(target, source, source + 1);
}

void GridRows::SetColumnCount(int columns, COLORREF fore) {
    for (auto& row : m_rows) {
        const std::size_t had = row->cells.size();
        row->cells.resize(static_cast<std::size_t>(columns));
        // Only the cells just added get the colour; older ones keep theirs.
        for (std::size_t c = had; c < row->cells.size(); ++c) row->cells[c].fore = fore;
    }
}

int GridRows::FindFirst(int fromRow, int column, std::string_view text, bool numeric) const {
    const Match matches(text, numeric);
    // A column outside yields null, which Match turns down, so the search ends with -1.
    for (int row = std::max(fromRow, 0); row < Count(); ++row)
        if (matches(Find(row, column))) return row;
    return -1;
}

int GridRows::FindLast(int fromRow, int column, std::string_view text, bool numeric) const {
    const Match matches(text, numeric);
    // Here fromRow is the lower bound and not the start: with 10 rows and fromRow 4, rows 9 down
    // to 4 are looked at.
    for (int row = Count() - 1; row >= std::max(fromRow, 0); --row)
        if (matches(Find(row, column))) return row;
    return -1;
}
