#pragma once

#include "controls/chart/ChartData.h"
#include "stats/result/StatsTable.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/GrowingItems.h"
#include "uibase/export/SheetExport.h"

// A page of the statistics: above, what is searched for; below, what has been found, as charts or as a table.
class CESStatsPage : public CESBaseDlgEx {
public:
    virtual void EditOptions() = 0;

    enum Item {
        SearchFrame = 1003,
        ResultFrame = 1007,
        OptionsButton = 1009,
        BarsButton = 1017,
        StackedButton = 1018,
        LinesButton = 1019,
        KindLabel = 1023,
        PeriodLabel = 1024,
        OptionLabel = 1025,
        SearchButton = 1026,
        ExportButton = 1027,
        Chart = 1028,
        Grid = 1032,
        ChartView = 1037,
        TableView = 1038,
        SecondCaption = 1039,
        Caption = 1040,
        ColourButton = 1041,
    };

protected:
    struct ChartItem {
        int chart, colourButton;  // for the series chosen in it
    };

    CESStatsPage(const DialogForm& form, StatsCondition condition, std::vector<ChartItem> charts);
    static const MessageTable& Table();
    BOOL OnInitDialog() override;

    void GrowWith(std::vector<ItemGrowth> charts);  // along with what all pages have

    virtual void Search() = 0;
    void TakeCondition(const StatsCondition& condition);

    void ShowCaption(const CString& caption, const StatsCondition& searched);
    // A chart's data for each of the page's charts.
    void ShowFound(const CString& caption, const StatsCondition& searched, const StatsTable& table,
                   const std::vector<ChartData>& charts);
    void ShowNothing(const StatsTable& heads, const char* why = "검색을 누르면 통계가 나타납니다.");

    StatsCondition m_condition;  // of the next search

private:
    void OnSize();
    void ShowTable(const StatsTable& table, const char* whyEmpty = "");
    void ShowCharts();

    void ChooseStyle(WPARAM button, LPARAM);
    void ChooseView(WPARAM button, LPARAM);
    void OnSeriesChosen(WPARAM chart, LPARAM series);
    void ChangeColour(WPARAM button, LPARAM);
    void Export();
    void OnExportDone(WPARAM isWritten, LPARAM);

    GrowingItems m_growing{*this};
    std::vector<ChartItem> m_charts;
    std::vector<ChartData> m_shown;
    ChartStyle m_style = ChartStyle::Bars;
    SheetExport m_sheet{*this, "통계정보"};
};
