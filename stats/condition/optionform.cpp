#include "stats/condition/optionform.h"

#include "stats/condition/CESSearchOption.h"
#include "stats/condition/quickperiods.h"
#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/finished.h"

namespace {

using C = CESSearchOption;

constexpr int headPoints = 12, points = 11;

FinishedControl Head(const char* text) {
    return TextLabel(text).With(LabelSetControlFont, headPoints, "");
}

FinishedControl HelpHead(const char* text) {
    return Head(text).With(LabelSetFontBold, 1);
}

FinishedControl Help(const char* text = "") {
    return TextLabel(text).With(LabelSetControlFont, points, "").With(LabelSetUsedMultiline);
}

FinishedControl Choice(ClickpadStyle style, const char* text) {
    return Button(style, text).With(ButtonSetControlFont, points, "");
}

FinishedControl HourList() {
    FinishedControl list = Combo().With(ComboSetControlFont, points, "");
    static const std::vector<CString> hours = [] {
        std::vector<CString> all;
        for (int hour = 0; hour <= callcounts::hours; ++hour) all.push_back(CString::Formatted("%02d", hour));
        return all;
    }();
    for (const CString& hour : hours) list.With(ComboAddString, hour.GetString(), "", "");
    return list;
}

FinishedControl Date() {
    return Combo(ComboDate, "9999/99/99").With(ComboSetControlFont, headPoints, "");
}

std::vector<FormControl> Controls() {
    std::vector<FormControl> controls = {
        {1070, 23, 15, 60, 17, Head("검색조건")},
        {C::Cumulative, 98, 15, 36, 17, Choice(RadioButton, "누적")},
        {C::PerPeriod, 138, 15, 36, 17, Choice(RadioButton, "기간")},
        {C::Comparison, 178, 15, 36, 17, Choice(RadioButton, "비교")},
        {1071, 23, 67, 60, 17, Head("검색단위")},
        {C::Years, 98, 67, 28, 17, Choice(RadioButton, "년")},
        {C::Months, 138, 67, 28, 17, Choice(RadioButton, "월")},
        {C::Days, 178, 67, 28, 17, Choice(RadioButton, "일")},
        {1072, 23, 119, 60, 17, Head("검색옵션")},
        {C::WholePeriod, 98, 119, 36, 17, Choice(RadioButton, "기간")},
        {C::Quarters, 139, 119, 36, 17, Choice(RadioButton, "분기")},
        {C::Weekdays, 181, 119, 36, 17, Choice(RadioButton, "요일")},
        {C::Hours, 223, 119, 36, 17, Choice(RadioButton, "시간")},
        {C::FirstHour, 98, 140, 32, 15, HourList(), true},
        {C::HoursTilde, 130, 140, 16, 15, TextLabel("~").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE), true},
        {C::LastHour, 146, 140, 32, 15, HourList(), true},
        {C::ShowsHours, 184, 140, 70, 15, Choice(CheckButton, "시간대보기"), true},
    };
    constexpr const char* quarters[] = {"1분기", "2분기", "3분기", "4분기"};
    for (int i = 0; i < callcounts::quarters; ++i)
        controls.push_back({C::FirstQuarter + i, 98 + 42 * i, 140, 41, 15, Choice(CheckButton, quarters[i]), true});
    constexpr const char* weekdays[] = {"일", "월", "화", "수", "목", "금", "토"};
    for (int i = 0; i < callcounts::weekdays; ++i)
        controls.push_back({C::FirstWeekday + i, 98 + 26 * i, 140, 26, 15, Choice(CheckButton, weekdays[i]), true});

    const std::vector<FormControl> dates = {
        {1073, 23, 171, 60, 17, Head("검색기간")},
        {C::From, 98, 171, 75, 17, Date()},
        {1058, 173, 171, 16, 17, TextLabel("~").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
        {C::To, 189, 171, 75, 17, Date()},
    };
    for (const FormControl& date : dates) controls.push_back(date);
    for (const QuickPeriod& each : QuickPeriods())
        controls.push_back({each.button, each.x, 191, each.width, 15, Becomes<CESFlatButton>(each.caption), true});

    const std::vector<FormControl> others = {
        {C::SaveButton, 281, 374, 70, 23, Becomes<CESFlatButton>("저장")},
        {C::KindHelpHead, 295, 15, 317, 13, HelpHead("")},
        {C::KindHelp, 301, 30, 311, 30, Help()},
        {1076, 295, 67, 317, 13, HelpHead("* 검색단위")},
        {C::UnitHelp, 301, 82, 311, 30, Help()},
        {1078, 295, 119, 317, 13, HelpHead("* 검색옵션")},
        {C::OptionHelp, 301, 134, 311, 30, Help()},
        {1080, 295, 171, 317, 13, HelpHead("* 검색기간")},
        {1081, 301, 186, 311, 30, Help("검색기간을 설정합니다.\r\n왼쪽 칸과 오른쪽 칸은 시작과 끝을 의미합니다.")},
        {1069, 11, 229, 120, 17, Head("결과 예시 화면")},
        {C::Example, 16, 252, 600, 112, Becomes<CPlotboardMng>()},
        {1003, 11, 7, 277, 218, GroupBox("")},
        {1005, 287, 7, 334, 218, GroupBox("")},
        {1007, 11, 245, 610, 123, GroupBox("")},
    };
    for (const FormControl& other : others) controls.push_back(other);
    return controls;
}

ChartSeries Series(const char* name, std::vector<std::int64_t> values) {
    ChartSeries series;
    series.name = name;
    series.values = std::move(values);
    return series;
}

}  // namespace

const DialogForm& SearchOptionForm() {
    static const DialogForm form("검색옵션 설정", 632, 404, Controls());
    return form;
}

ChartData ExampleOf(StatsKind kind) {
    ChartData example;
    switch (kind) {
        case StatsKind::Cumulative:
            example.categories = {"2024/03/01 - 2024/03/31"};
            example.series = {Series("김하늘", {214}), Series("이바다", {178}), Series("박소리", {96})};
            break;
        case StatsKind::PerPeriod:
            example.categories = {"03/04", "05", "06", "07", "08"};
            example.series = {Series("김하늘", {12, 15, 9, 14, 18}), Series("이바다", {8, 11, 13, 10, 9}),
                              Series("박소리", {5, 4, 7, 6, 8})};
            example.average = 9;
            break;
        case StatsKind::Comparison:
            example.categories = {"2024/02", "2024/03"};
            example.series = {Series("김하늘", {186, 214}), Series("이바다", {192, 178}), Series("박소리", {71, 96})};
            example.average = 156;
            break;
    }
    return example;
}
