/*
 * Shows two charts with made-up call counts and switches both between bars, stacked bars and
 * lines. OnInitDialog fills them once; a click on a radio button leads through the message table
 * to ChooseStyle, which changes the style and leaves the data alone.
 */
#include "tests/gallery/ChartPage.h"

#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/finished.h"

namespace {

// ChooseStyle turns these into a ChartStyle by subtracting Bars, so Bars to Lines must stay
// consecutive and in that enum's order: Lines is 112 - 110 = 2.
enum Id { Few = 100, Many, Bars = 110, Stacked, Lines };

const DialogForm form("차트", 600, 360,
                      {
                          {Bars, 10, 8, 42, 15, Button(RadioButton, "막대").With(ButtonSetCurrentState, 1)},
                          {Stacked, 55, 8, 42, 15, Button(RadioButton, "누적")},
                          {Lines, 100, 8, 42, 15, Button(RadioButton, "꺾은선")},
                          {Few, 10, 28, 580, 150, Becomes<CPlotboardMng>()},
                          {Many, 10, 184, 580, 170, Becomes<CPlotboardMng>()},
                      });

ChartData Sample(const char* title, int people, int days) {
    ChartData data{
        .title = title, .valueCaption = "건수", .categoryCaption = "기간", .categories = {}, .series = {}, .average = 17};
    for (int day = 1; day <= days; ++day) data.categories.push_back(CString::Formatted(day == 1 ? "2026/12/%02d" : "%02d", day));
    for (int person = 0; person < people; ++person) {
        ChartSeries series{.name = CString::Formatted("상담원 %d", person + 1), .values = {}};
        // The same values on each run, from 0 to 40, but 30 times that for the fourth of every
        // five people: person 3 has 39 * 30 = 1170 on day 0. The small chart has three people and
        // so none of these.
        for (int day = 0; day < days; ++day) series.values.push_back((person * 13 + day * 7) % 41 * (person % 5 == 3 ? 30 : 1));
        data.series.push_back(series);
    }
    return data;
}

}  // namespace

const MessageTable& ChartPage::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, Bars, &ChartPage::ChooseStyle)
                                          .On(WM_BUTTON_CLICK, Stacked, &ChartPage::ChooseStyle)
                                          .On(WM_BUTTON_CLICK, Lines, &ChartPage::ChooseStyle);
    return table;
}

ChartPage::ChartPage() : CESBaseDlgEx(form) {}

BOOL ChartPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ChartSetData(Control<CPlotboardMng>(Few), Sample("일별 통화량", 3, 5));
    ChartSetData(Control<CPlotboardMng>(Many), Sample("한 달의 통화량", 40, 31));
    return TRUE;
}

void ChartPage::ChooseStyle(WPARAM id, LPARAM) {
    ChooseRadioButton(*this, {Bars, Stacked, Lines}, static_cast<int>(id));
    for (const int chart : {Few, Many})
        ChartSetStyle(Control<CPlotboardMng>(chart), static_cast<ChartStyle>(static_cast<int>(id) - Bars));
}
