#pragma once

// How high the head rows and the body's rows are, and how many of them a page shows. Rows stretch so that whole ones fill the
// window, unless their height is fixed.
class RowMetrics {
public:
    static constexpr int highestRow = 10'000, mostOnPage = 10'000;  // more can't be seen

    // Set by the owner
    bool fixed = false;
    int fixedRowHeight = 0;  // 0: by the font
    int fixedHeadHeight = 0;
    bool bodyUsed = true;
    int viewRows = 0;  // rows per page, 0: as many as fit

    // Computed
    int headRows = 0;  // shown
    int headRowHeight = 0;
    int bodyRowHeight = 0;
    int headHeight = 0;
    int bodyHeight = 0;
    int rowsPerPage = 0;

    // With refit the font decides anew how many rows a page has.
    void Measure(int clientHeight, int shownHeadRows, int fontHeight, bool refit);
    int Page() const { return viewRows > 0 ? viewRows : rowsPerPage; }

    struct Span {
        int top;
        int bottom;
    };
    // A line counts from the top of the page.
    Span BodyLine(int line) const;
    int HigherLines() const;  // the first ones, a pixel each
    Span HeadRow(int row, int lastRow) const;

private:
    void MeasureFixed(int clientHeight, int fontHeight);
    void MeasureStretched(int clientHeight, int fontHeight, bool refit);
    int HeightByFont(int fontHeight) const { return fontHeight > 0 ? fontHeight + 5 : 13; }
};
