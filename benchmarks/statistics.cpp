/*
 * Times two views of call statistics: a table shown anew when the last block of a long answer
 * arrives, beside a QTableWidget filled cell by cell, and a bar chart redrawn, beside the same
 * kind of layout painted with bare QPainter calls. The numbers come from plain arithmetic, so
 * every run shows the same data. Both measurements run whatever the first one yields, and the
 * program ends with 0 only when both keep their limits.
 */
#include "benchmarks/measure.h"
#include "controls/button/Clickpad.h"
#include "controls/chart/ChartLayout.h"
#include "controls/chart/Plotboard.h"
#include "platform/window/application.h"
#include "stats/pages/CESCountPage.h"
#include "stats/result/statschart.h"

#include <QApplication>
#include <QHeaderView>
#include <QImage>
#include <QPainter>
#include <QTableWidget>

namespace {

constexpr int width = 1400, height = 800;

// Qt puts repaints off until its events are handled; doing that here makes them part of the
// measured time.
void ShowAll() {
    QCoreApplication::processEvents();
}

StatsCondition ConditionOf(int users, const char* from, const char* to) {
    StatsCondition condition;
    condition.from = from;
    condition.to = to;
    // Users count from 1, and their ids are padded to eleven digits: user 7 becomes 00000000007.
    for (int user = 1; user <= users; ++user)
        condition.targets.push_back({CString::Formatted("%011d", user), CString::Formatted("User %d", user)});
    return condition;
}

// What the server would answer, in as many blocks as it takes.
std::vector<TrRecord> AnswerOf(const StatsCondition& condition) {
    const callcounts::Layout layout = callcounts::LayoutOf(CountedBy::User, condition.Over());
    const TrRecord empty = TrRecord(layout.code, callcounts::replyLength);
    std::vector<TrRecord> blocks;
    for (const StatsTarget& target : condition.targets) {
        // Opens a block for the first target and whenever the last block can't take another row.
        // The test for empty has to come first, as back() needs an element.
        if (blocks.empty() || !blocks.back().HasRoom(layout.rows)) {
            blocks.push_back(empty);
            blocks.back().Number(trheader::result, 0).Number(layout.rows.count, 0);
        }
        TrWriter row = blocks.back().AddRow(layout.rows);
        row.Text(layout.key, target.id);
        for (int hour = 0; hour < callcounts::hours; ++hour) {
            // Keeps the numbers varied but below 97: user 40 in hour 2 gets 40 * 3 % 97 = 23. The
            // padding of the id doesn't matter, since atoi reads it as decimal.
            row.Number(layout.received.InGroup(hour, layout.hourLength), std::atoi(target.id) * (hour + 1) % 97);
            row.Number(layout.sent.InGroup(hour, layout.hourLength), hour);
        }
    }
    return blocks;
}

class Page : public CESCountPage {
public:
    Page() : CESCountPage(CountedBy::User) {}
    // Hands a result straight to the page. The chart's data is built along with the table's, so
    // its cost counts in the table's time as well.
    void Show(const StatsResult& result) {
        const CallDirection both = CallDirection::Both;
        ShowFound("", result.Condition(), TableOf(result, both), {ChartOf(result, both)});
    }
};

bool MeasureTable() {
    StatsCondition condition = ConditionOf(300, "20240301", "20240331");
    condition.option = StatsOption::Hours;
    condition.showsHours = true;
    condition.firstHour = 0;
    condition.lastHour = 23;
    std::vector<TrRecord> blocks = AnswerOf(condition);
    StatsResult before(CountedBy::User, condition);
    // Adds every block but the last, which is left for the timed part. Written as block + 1, the
    // bound can't wrap below zero.
    for (std::size_t block = 0; block + 1 < blocks.size(); ++block) before.Add(TrReply(blocks[block].Record()));

    CWnd frame;
    frame.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, width, height), nullptr);
    auto* page = new Page;
    page->Create(&frame);
    page->ShowWindow(SW_SHOW);
    page->SendMessage(WM_BUTTON_CLICK, Page::TableView);
    ShowAll();

    QTableWidget table;
    table.resize(width, height);
    table.show();
    // Takes the column count from our own table, so that the toolkit's has as many to fill.
    const int columns = static_cast<int>(TableOf(before, CallDirection::Both).columns.size()), rows = 302;
    const auto showTheReply = [&] {
        // Works on a copy, so the last block is added once per round to the same starting point
        // instead of piling up over the hundred rounds. The copying is timed too.
        StatsResult result = before;
        result.Add(TrReply(blocks.back().Record()));
        page->Show(result);
        ShowAll();
    };
    const auto fillTheToolkits = [&] {
        // The table owns its items: clear deletes those of the last round, and setItem hands over
        // the new ones.
        table.clear();
        table.setColumnCount(columns);
        table.setRowCount(rows);
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column)
                table.setItem(row, column, new QTableWidgetItem(QString::number(row * (column + 1) % 97)));
        ShowAll();
    };
    // Ours may take at most half of the time QTableWidget needs.
    return Report("stats-table", Compare(100, showTheReply, fillTheToolkits), 0.5, "QTableWidget");
}

// Paints a finished chart layout with nothing but QPainter. The layout is worked out once in the
// constructor, so the timed Paint holds only the drawing.
class ToolkitsChart {
public:
    explicit ToolkitsChart(const ChartData& data) : m_font(QApplication::font()) {
        m_font.setPointSize(12);
        // The metrics come from the very font that Paint sets, so the labels are drawn at the size
        // they were laid out for.
        const QFontMetrics metrics(m_font);
        const ChartFont font{[&](const CString& text) { return metrics.horizontalAdvance(Text(text)); }, metrics.height()};
        m_layout = ChartLayout(data, ChartStyle::Bars, {width, height}, font);
    }

    void Paint() {
        m_picture.fill(Qt::white);
        QPainter painter(&m_picture);
        painter.setFont(m_font);
        // Marks that begin at the right edge or beyond it are left out, as Write does with labels.
        // The colour follows from the series: number 2 gives 140002, which is 0x0222E2.
        for (const ChartLayout::Mark& mark : m_layout.marks)
            if (mark.place.left < width)
                painter.fillRect(Place(mark.place), QColor::fromRgb(static_cast<QRgb>(mark.series * 70'001)));
        for (const auto& label : m_layout.valueAxis) Write(painter, label);
        for (const auto& label : m_layout.categories) Write(painter, label);
        for (const auto& label : m_layout.values) Write(painter, label);
        for (const auto& label : m_layout.legend) Write(painter, label);
        // The painter has to let go of the picture before the picture serves as the source of the
        // next drawing.
        painter.end();
        QPainter(&m_screen).drawImage(0, 0, m_picture);
    }

private:
    static QString Text(const CString& text) { return QString::fromLatin1(text.GetString()); }
    static QRect Place(const CRect& place) { return {place.left, place.top, place.Width(), place.Height()}; }
    static void Write(QPainter& painter, const ChartLayout::Label& label) {
        if (label.place.left < width) painter.drawText(Place(label.place), Qt::AlignCenter | Qt::TextSingleLine, Text(label.text));
    }

    QFont m_font;
    ChartLayout m_layout;
    QImage m_picture{width, height, QImage::Format_RGB32}, m_screen{width, height, QImage::Format_RGB32};
};

bool MeasureChart() {
    const StatsCondition condition = ConditionOf(40, "20240301", "20240331");
    // An empty result supplies the series and the days; the loops below only replace the values.
    ChartData data = ChartOf(StatsResult(CountedBy::User, condition), CallDirection::Both);
    // Series 2 on day 20 gets 5 * 27 % 89 = 46, so the bars differ in height and stay below 89.
    for (std::size_t series = 0; series < data.series.size(); ++series)
        for (std::size_t day = 0; day < data.categories.size(); ++day)
            data.series[series].values[day] = static_cast<std::int64_t>((series + 3) * (day + 7) % 89);
    data.valueCaption = data.categoryCaption = "";

    CWnd frame;
    frame.CreateEx(0, "", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, width, height), nullptr);
    CWnd* chart = CreatePlotboardCtrl(&frame);
    chart->Create("", "", WS_CHILD | WS_VISIBLE, CRect(0, 0, width, height), &frame, 1);
    ChartSetData(chart, data);
    ToolkitsChart toolkits(data);
    const bool kept = Report("chart-paint",
                             Compare(
                                 200, [&] { chart->RedrawWindow(); }, [&] { toolkits.Paint(); }),
                             1.5, "QPainter");
    // The control goes back to the function that pairs with its creation while its parent frame
    // still exists.
    DestroyPlotboardCtrl(chart);
    return kept;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        // Both are worked out before the test, so a missed table doesn't keep the chart from being
        // measured.
        const bool table = MeasureTable(), chart = MeasureChart();
        return table && chart ? 0 : 1;
    });
}
