/*
 * Compares the program's grid with a QTableWidget at 100,000 rows in filling, memory, painting,
 * scrolling and sorting, and the grid with a smaller one of its own kind in adding rows. Grid and
 * Table wrap the two controls, show them on construction and fill them with the strings that Text
 * makes. The Measure functions each build their own lists, and main runs all three before it
 * combines their verdicts, so every figure is printed even when one fails.
 */
#include "benchmarks/measure.h"
#include "grid/Gridwork.h"
#include "platform/window/application.h"

#include <malloc.h>
#include <QApplication>
#include <QHeaderView>
#include <QScrollBar>
#include <QTableWidget>

#include <cstdint>
#include <memory>

namespace {

constexpr int allRows = 100'000, allColumns = 10, windowWidth = 1200, windowHeight = 800;

// The same texts for both: eight to fifteen characters, in no order.
class Text {
public:
    Text(int row, int column) {
        auto mixed = static_cast<std::uint32_t>(row * allColumns + column) * 2654435761U;
        // Row 0 gives 81143-000000334 in column 7, which is the longest form with 15 characters.
        // The return value of snprintf leaves out the closing zero, and so does Length.
        m_length = std::snprintf(m_text, sizeof m_text, "%05u-%0*u", mixed % 100'000, 2 + column % 8, mixed >> 22);
    }
    // The pointer leads into the object itself and is good only as long as that lives. In
    // Table::Fill a temporary is enough, because fromLatin1 copies the characters before the
    // statement ends.
    operator const char*() const { return m_text; }
    short Length() const { return static_cast<short>(m_length); }

private:
    char m_text[24];
    int m_length;
};

class Grid {
public:
    Grid() {
        m_frame.CreateEx(0, "", "", WS_POPUP, CRect(0, 0, windowWidth, windowHeight), nullptr);
        m_grid = CreateGridworkCtrl(&m_frame, 1, allColumns);
        m_grid->Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, windowWidth, windowHeight), &m_frame, 1);
        GridworkSetControlFont(m_grid, 9, "");
        // Ten columns get a rate of 10 each, 100 together.
        GridworkSetColumnRate(m_grid, std::vector<unsigned short>(allColumns, 100 / allColumns));
        GridworkStartGridCtrl(m_grid);
        m_frame.ShowWindow(SW_SHOW);
        for (int column = 0; column < allColumns; ++column) GridworkSetBodyFormat(m_grid, column, 0, 1, 0, 1);
    }
    // The grid goes while its parent is still there: m_frame, being a member, is destroyed only
    // after this body.
    ~Grid() { DestroyGridworkCtrl(m_grid); }
    operator CWnd*() const { return m_grid; }

    void Add(int row) {
        const Text first(row, 0);
        // The first column's text creates the row, and the index that comes back places the other
        // nine. That index need not equal the row argument: MeasureAdding adds rows 0 to 199 again
        // and again to a filled grid.
        const int added = GridworkAddBodyText(m_grid, first, first.Length(), 0);
        for (int column = 1; column < allColumns; ++column) {
            const Text text(row, column);
            GridworkSetBodyText(m_grid, added, column, text, text.Length(), 0);
        }
    }
    void Fill(int rows) {
        for (int row = 0; row < rows; ++row) Add(row);
        // One redraw after all rows, whereas MeasureAdding asks for one after each.
        GridworkRedrawItems(m_grid);
    }

private:
    CWnd m_frame;
    CWnd* m_grid;
};

class Table : public QTableWidget {
public:
    Table() {
        resize(windowWidth, windowHeight);
        setColumnCount(allColumns);
        // Ten columns of 112 pixels take 1120 and leave 80 for the row heads and the scroll bar.
        horizontalHeader()->setDefaultSectionSize(windowWidth / allColumns - 8);
        show();
    }
    void Fill() {
        setRowCount(allRows);
        for (int row = 0; row < allRows; ++row)
            for (int column = 0; column < allColumns; ++column)
                setItem(row, column, new QTableWidgetItem(QString::fromLatin1(static_cast<const char*>(Text(row, column)))));
    }
};

void ShowAll() {
    QCoreApplication::processEvents();
}

double UsedMemory() {
    // glibc counts large blocks that it maps on their own apart from the others, so the memory in
    // use is the sum of both.
    const auto info = mallinfo2();
    return static_cast<double>(info.uordblks + info.hblkhd);
}

// Fills a new list and tells how long that took and how much memory it holds.
struct Filling {
    std::vector<double> seconds, bytes;

    template <class List, class Fill>
    void Measure(Fill fill) {
        List list;
        // The empty list is shown and painted first, so its own cost is part of the figure before
        // and not of the filling. The second reading comes while the filled list still lives.
        ShowAll();
        const double before = UsedMemory();
        seconds.push_back(Seconds([&] { fill(list); }));
        bytes.push_back(UsedMemory() - before);
    }
};

bool MeasureFilling() {
    Filling grid, table;
    for (int round = 0; round < 5; ++round) {
        grid.Measure<Grid>([](Grid& list) { list.Fill(allRows); });
        table.Measure<Table>([](Table& list) { list.Fill(); });
    }
    const double ours = Median(grid.bytes), yardstick = Median(table.bytes);
    std::printf("grid-memory %.2f %s 0.5 (%.0f MB, QTableWidget %.0f MB)\n", ours / yardstick, ours <= yardstick / 2 ? "<=" : ">",
                ours / 1e6, yardstick / 1e6);
    // Report stands first so that it prints the time even when the memory is over its limit. 60 MB
    // against 120 MB would still pass.
    return Report("grid-fill", {Median(grid.seconds), Median(table.seconds)}, 0.5, "QTableWidget") && ours <= yardstick / 2;
}

bool MeasureAdding() {
    Grid small, large;
    small.Fill(1'000);
    large.Fill(allRows);
    // The rows stay in the grid, so 15 rounds take the small one from 1,000 to 4,000 rows, while
    // the large one hardly changes in proportion. If adding had a cost that grew with the rows,
    // the ratio would rise well above 1.
    const auto add = [](Grid& grid) {
        for (int row = 0; row < 200; ++row) {
            grid.Add(row);
            GridworkRedrawItems(grid);
        }
    };
    return Report("grid-add",
                  Compare(
                      15, [&] { add(large); }, [&] { add(small); }),
                  1.5, "at 1,000 rows");
}

bool MeasureShowing() {
    Grid grid;
    Table table;
    grid.Fill(allRows);
    table.Fill();
    ShowAll();
    bool kept = Report("grid-paint",
                       Compare(
                           200,
                           [&] {
                               // Invalidate, like update below, only marks the area. Without
                               // ShowAll in each round, many such requests would melt into a
                               // single paint.
                               static_cast<CWnd*>(grid)->Invalidate();
                               ShowAll();
                           },
                           [&] {
                               table.viewport()->update();
                               ShowAll();
                           }),
                       0.7, "QTableWidget");
    // The operator &= runs its right side even when kept is already false, so a slow paint does
    // not hide the figures that follow.
    kept &= Report("grid-scroll",
                   Compare(
                       200,
                       [&] {
                           static_cast<CWnd*>(grid)->SendMessage(WM_VSCROLL, SB_LINEDOWN);
                           ShowAll();
                       },
                       [&] {
                           table.verticalScrollBar()->triggerAction(QScrollBar::SliderSingleStepAdd);
                           ShowAll();
                       }),
                   0.5, "QTableWidget");

    int column = 0;
    // Gives each column twice in a row, 0, 0, 1, 1 and so on, and starts over after the last. When
    // the two sides take turns, both sort by the same column in a round, and ten rounds cover all
    // ten.
    const auto next = [&column] { return column++ / 2 % allColumns; };
    kept &= Report("grid-sort",
                   Compare(
                       10, [&] { GridworkSetBodySort(grid, next(), 0, 0); }, [&] { table.sortItems(next()); }),
                   1, "QTableWidget");
    return kept;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        const bool filled = MeasureFilling(), added = MeasureAdding(), shown = MeasureShowing();
        return filled && added && shown ? 0 : 1;
    });
}
