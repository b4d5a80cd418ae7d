/*
 * The common part of the statistics pages: condition labels, grid, charts, export and resizing. A
 * derived page supplies Search and EditOptions and ends a search with ShowFound or ShowNothing,
 * which fill captions, grid and charts together. m_condition is what the next search will use,
 * while the searched condition is passed in separately, since the two may differ by then. m_shown
 * runs parallel to m_charts, one set of data for each chart.
 */
#include "stats/pages/CESStatsPage.h"

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

const MessageTable& CESStatsPage::Table() {
    using C = CESStatsPage;
    // The last row names no button, so ChangeColour may also be called for buttons that aren't
    // colour buttons and has to look them up.
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_SIZE, &C::OnSize)
                                          .On(WM_BUTTON_CLICK, OptionsButton, &C::EditOptions)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_BUTTON_CLICK, ExportButton, &C::Export)
                                          .On(WM_EXPORT_DONE, &C::OnExportDone)
                                          .On(WM_BUTTON_CLICK, BarsButton, &C::ChooseStyle)
                                          .On(WM_BUTTON_CLICK, StackedButton, &C::ChooseStyle)
                                          .On(WM_BUTTON_CLICK, LinesButton, &C::ChooseStyle)
                                          .On(WM_BUTTON_CLICK, ChartView, &C::ChooseView)
                                          .On(WM_BUTTON_CLICK, TableView, &C::ChooseView)
                                          .On(WM_CHART_SELECT, &C::OnSeriesChosen)
                                          .On(WM_BUTTON_CLICK, &C::ChangeColour);
    return table;
}

CESStatsPage::CESStatsPage(const DialogForm& form, StatsCondition condition, std::vector<ChartItem> charts)
    : CESBaseDlgEx(form), m_condition(std::move(condition)), m_charts(std::move(charts)) {}

BOOL CESStatsPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // Not possible in the constructor: the labels that it fills exist only after the base class
    // has set up the dialog.
    TakeCondition(m_condition);
    return TRUE;
}

void CESStatsPage::GrowWith(std::vector<ItemGrowth> charts) {
    std::vector<ItemGrowth> items = {{SearchFrame, 0, 0, 1, 0},  {ResultFrame, 0, 0, 1, 1}, {SearchButton, 1, 0, 1, 0},
                                     {ExportButton, 1, 0, 1, 0}, {KindLabel, 0, 0, 1, 0},   {PeriodLabel, 0, 0, 1, 0},
                                     {OptionLabel, 0, 0, 1, 0},  {Caption, 0.5, 0, 0.5, 0}, {SecondCaption, 0.5, 0, 0.5, 0},
                                     {Grid, 0, 0, 1, 1}};
    // The derived page adds its own charts and colour buttons to the items that all pages have.
    items.insert(items.end(), charts.begin(), charts.end());
    m_growing.Remember(std::move(items));
}

void CESStatsPage::OnSize() {
    Default();
    m_growing.Follow();
}

void CESStatsPage::TakeCondition(const StatsCondition& condition) {
    m_condition = condition;
    PutText(KindLabel, KindText(condition));
    PutText(PeriodLabel, PeriodText(condition));
    PutText(OptionLabel, OptionText(condition));
    // Cumulative figures have no course over time to draw as lines.
    EnableControl(LinesButton, condition.kind != StatsKind::Cumulative);
}

void CESStatsPage::ShowCaption(const CString& caption, const StatsCondition& searched) {
    PutText(Caption, caption + KindText(searched));
    const CString results = ResultText(searched);
    // The second " / " appears only if there is a text for the results, so that the caption
    // doesn't end in a separator.
    PutText(SecondCaption, PeriodText(searched) + " / " + OptionText(searched) + (results.IsEmpty() ? "" : " / ") + results);
}

void CESStatsPage::ShowFound(const CString& caption, const StatsCondition& searched, const StatsTable& table,
                             const std::vector<ChartData>& charts) {
    ShowCaption(caption, searched);
    // Goes by the condition searched, as it concerns the charts on view; TakeCondition enables the
    // same button by the condition for the next search.
    GetDlgItem(LinesButton)->ShowWindow(searched.kind == StatsKind::Cumulative ? SW_HIDE : SW_SHOW);
    ShowTable(table);
    // Must hold at least as many entries as m_charts, because ShowCharts indexes it by chart.
    m_shown = charts;
    ShowCharts();
}

void CESStatsPage::ShowNothing(const StatsTable& table, const char* why) {
    PutText(Caption, why);
    PutText(SecondCaption, "");
    ShowTable(table, why);
    // Empty data for each chart clears the old drawing and keeps the indexes valid.
    m_shown.assign(m_charts.size(), {});
    ShowCharts();
}

void CESStatsPage::ShowCharts() {
    for (std::size_t i = 0; i < m_charts.size(); ++i) {
        const CPlotboardMng& chart = Control<CPlotboardMng>(m_charts[i].chart);
        const bool hasLines = m_shown[i].categories.size() > 1;
        ChartSetData(chart, m_shown[i]);
        // A line needs two points, so a chart with fewer categories falls back to bars. m_style
        // itself is kept, and the next result with enough categories is drawn as lines again.
        ChartSetStyle(chart, m_style == ChartStyle::Lines && !hasLines ? ChartStyle::Bars : m_style);
        // Hidden until OnSeriesChosen reports a selected series in the new data.
        GetDlgItem(m_charts[i].colourButton)->ShowWindow(SW_HIDE);
    }
}

void CESStatsPage::ShowTable(const StatsTable& table, const char* whyEmpty) {
    constexpr COLORREF headRow = 65, grounds[] = {RGB(231, 231, 231), RGB(191, 191, 191)};
    CGridworkMng& grid = Control<CGridworkMng>(Grid);
    // The grid is created anew for each table, since the columns may differ from those of the last
    // one.
    grid.Create(Grid, this,
                GridForm{.columns = table.columns,
                         .rows = 20,
                         .headLines = TopLine | BottomLine | LeftLine,
                         .bodyLines = LeftLine | RightLine,
                         .lastLine = true,
                         .headBack = ESGDIGetColor(headRow),
                         .trimsTexts = false,
                         .firstText = whyEmpty});
    for (const std::vector<CString>& cells : table.rows) {
        // The first cell makes the row and yields its index; the others are then written into it.
        // Each row therefore needs as many cells as the grid has columns.
        const int row = GridworkAddBodyText(grid, cells.front(), -1, 0);
        for (int col = 1; col < grid.ColumnCount(); ++col) GridworkSetBodyText(grid, row, col, cells[col], -1, 0);
    }
    // The summary rows are the last ones: with 10 rows and 2 of them summaries, first is 8, and
    // rows 8 and 9 get the two grounds. With 1 row, first is -1, and row 0 gets the second ground.
    // There are two colours, so summaryRows must not exceed 2.
    const int first = static_cast<int>(table.rows.size()) - table.summaryRows;
    for (int row = std::max(0, first); row < static_cast<int>(table.rows.size()); ++row)
        for (int col = 0; col < grid.ColumnCount(); ++col) GridworkSetBodyCellBackColor(grid, row, col, grounds[row - first]);
    GridworkRedrawItems(grid);
}

void CESStatsPage::ChooseStyle(WPARAM button, LPARAM) {
    // The ids of the three style buttons must follow the order of ChartStyle, starting at
    // BarsButton.
    const auto style = static_cast<ChartStyle>(static_cast<int>(button) - BarsButton);
    // One chart with a single category is enough to refuse lines. An empty chart doesn't count, so
    // lines can be chosen before the first search.
    const bool isSingle = std::ranges::any_of(m_shown, [](const ChartData& chart) { return chart.categories.size() == 1; });
    if (style == ChartStyle::Lines && isSingle) {
        Tell("단일 항목은 꺾은선 그래프를 지원하지 않습니다.");
        return;
    }
    m_style = style;
    for (const ChartItem& item : m_charts) ChartSetStyle(Control<CPlotboardMng>(item.chart), style);
}

void CESStatsPage::ChooseView(WPARAM button, LPARAM) {
    // Grid and charts take turns in the same view, and the two captions go with the charts.
    const bool showsTable = button == TableView;
    GetDlgItem(Grid)->ShowWindow(showsTable ? SW_SHOW : SW_HIDE);
    for (const ChartItem& item : m_charts) GetDlgItem(item.chart)->ShowWindow(showsTable ? SW_HIDE : SW_SHOW);
    for (const int caption : {Caption, SecondCaption}) GetDlgItem(caption)->ShowWindow(showsTable ? SW_HIDE : SW_SHOW);
}

void CESStatsPage::OnSeriesChosen(WPARAM chart, LPARAM series) {
    // A negative series means that none is selected any more.
    for (const ChartItem& item : m_charts)
        if (item.chart == static_cast<int>(chart)) GetDlgItem(item.colourButton)->ShowWindow(series < 0 ? SW_HIDE : SW_SHOW);
}

void CESStatsPage::ChangeColour(WPARAM button, LPARAM) {
    const auto item = std::ranges::find(m_charts, static_cast<int>(button), &ChartItem::colourButton);
    if (item == m_charts.end()) return;
    const CPlotboardMng& chart = Control<CPlotboardMng>(item->chart);
    const int series = ChartGetSelectedSeries(chart);
    COLORREF colour = RGB(255, 255, 255);
    // The colour dialog opens only if a series is selected, and cancelling it changes nothing.
    const bool isChosen = series >= 0 && AskColour(this, colour);
    // The selection is read again after the dialog, and the colour is dropped if it is no longer
    // the same.
    const bool isStillThere = series == ChartGetSelectedSeries(chart);  // a search may have ended while the user chose
    if (isChosen && isStillThere) ChartSetSeriesColor(chart, series, colour);
}

void CESStatsPage::Export() {
    // One export at a time: m_sheet is still busy with the last one until it has been written.
    if (m_sheet.IsWriting()) return;
    // Copied from the grid before the path is asked for, so the file gets the table as it was at
    // the click, even if a search ends meanwhile.
    SheetTable sheet = SheetOf(Control<CGridworkMng>(Grid));
    if (sheet.rows.empty()) {
        Tell("데이터가 없습니다.");
        return;
    }
    const CString path = AskSheetPath(*this, "통계정보");
    if (!path.IsEmpty()) m_sheet.Write(std::move(sheet), path);
}

void CESStatsPage::OnExportDone(WPARAM isWritten, LPARAM) {
    // The writing ends after Export has returned, so its outcome is told only here, on
    // WM_EXPORT_DONE.
    m_sheet.TellOutcome(isWritten);
}
