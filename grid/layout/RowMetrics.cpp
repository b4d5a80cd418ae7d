/*
 * Divides the window's height among head and body rows in one of three ways: fixed heights, rows
 * stretched to fill the window, or a head that takes all of it when there is no body. Measure must
 * run before BodyLine and HeadRow, which read what it computed.
 */
#include "grid/layout/RowMetrics.h"

#include <algorithm>

void RowMetrics::Measure(int clientHeight, int shownHeadRows, int fontHeight, bool refit) {
    headRows = shownHeadRows;
    if (fixed) return MeasureFixed(clientHeight, fontHeight);
    if (bodyUsed) return MeasureStretched(clientHeight, fontHeight, refit);
    bodyHeight = 0;
    headHeight = clientHeight;
    headRowHeight = headRows > 0 ? clientHeight / headRows : 0;
}

void RowMetrics::MeasureFixed(int clientHeight, int fontHeight) {
    bodyRowHeight = fixedRowHeight > 0 ? fixedRowHeight : HeightByFont(fontHeight);
    headRowHeight = fixedHeadHeight > 0 ? fixedHeadHeight : bodyRowHeight + 1;
    headHeight = headRows * headRowHeight;
    bodyHeight = clientHeight - headHeight - 1;
    rowsPerPage = std::max((clientHeight - headHeight) / bodyRowHeight, 0);
}

void RowMetrics::MeasureStretched(int clientHeight, int fontHeight, bool refit) {
    if (refit) rowsPerPage = 0;
    const int rows = Page();
    // This first height only serves to size the head; the body rows then share what is left. With
    // 305 pixels, one head row and 10 rows: 305 / 11 = 27, head 28, body 276, rows of 27, and
    // HigherLines gives 5 spare pixels to the first lines.
    bodyRowHeight = rows > 0 ? clientHeight / (headRows + rows) : HeightByFont(fontHeight);
    headRowHeight = bodyRowHeight + 1;
    headHeight = headRows * headRowHeight;
    bodyHeight = clientHeight - headHeight - 1;
    if (rows > 0) {
        bodyRowHeight = std::max(bodyHeight / rows, 0);
        return;
    }
    bodyRowHeight = HeightByFont(fontHeight);
    // Rounds to the nearest count: 281 pixels with rows of 18 give 580 / 36 = 16. The rows stretch
    // to fit at the next Measure without refit.
    if (refit) rowsPerPage = std::max((2 * (clientHeight - headHeight) + bodyRowHeight) / (2 * bodyRowHeight), 0);
}

int RowMetrics::HigherLines() const {
    return fixed ? 0 : std::max(bodyHeight - bodyRowHeight * Page() - 1, 0);
}

RowMetrics::Span RowMetrics::BodyLine(int line) const {
    const int top = headHeight + 1 + line * bodyRowHeight;
    const int higher = HigherLines();
    if (line < higher) return {top + line, top + line + bodyRowHeight + 1};
    return {top + higher, top + higher + bodyRowHeight};
}

RowMetrics::Span RowMetrics::HeadRow(int row, int lastRow) const {
    const int top = headRowHeight * row;
    const int bottom = headRowHeight * (lastRow + 1);
    if (bodyUsed) return {top, bottom};
    const int left = std::max(headHeight - headRows * headRowHeight - 1, 0);
    return {top + std::min(row, left), bottom + std::min(lastRow + 1, left)};
}
