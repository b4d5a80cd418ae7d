/*
 * Turns the grid into tab-separated text, the head rows first and then the body, with columns in
 * their shown order and hidden ones left out.
 */
#include "grid/exports/tabletext.h"

#include <algorithm>

namespace {

// An image of the head says whether what is below the cell can be opened or closed.
constexpr int plusImage = 8, minusImage = 9;

// A tab or newline within a cell would be taken for the end of a cell or row.
std::string OneLine(std::string text) {
    std::replace_if(
        text.begin(), text.end(), [](char character) { return character == '\t' || character == '\n'; }, ' ');
    return text;
}

template <class TextAt>
std::string Line(const GridColumns& columns, TextAt textAt) {
    std::string line;
    for (int position = 0; position < columns.Count(); ++position)
        if (columns.Shown(position)->visible) line += OneLine(textAt(columns.ColumnAt(position))) + "\t";
    // Each cell has added a tab; the last one becomes the line's end. Without visible columns
    // there is no line at all.
    if (!line.empty()) line.back() = '\n';
    return line;
}

}  // namespace

std::string TableText(const GridData& data) {
    std::string text;
    for (int headRow = 0; headRow < data.head.RowCount(); ++headRow) {
        text += Line(data.columns, [&](int col) {
            const CInfoHeadCell& cell = *data.head.Find(headRow, col);
            return (cell.image == plusImage ? "+" : cell.image == minusImage ? "-" : "") + cell.text;
        });
    }
    for (int row = 0; row < data.rows.Count(); ++row)
        text += Line(data.columns, [&](int col) { return data.rows.Find(row, col)->text; });
    return text;
}
