/*
 * Builds the dialog forms of the statistics pages: one for each way of counting calls, and one for
 * the comparison within an industry. Small helpers make single controls, the functions after them
 * make groups that several forms share, and Joined strings the groups together. The finished forms
 * are function-local statics, built on the first call and handed out by reference from then on.
 */
#include "stats/pages/pageforms.h"

#include "stats/pages/CESCountPage.h"
#include "stats/pages/CESIndustryPage.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/CPlotboardMng.h"
#include "uibase/dialog/finished.h"

namespace {

using Controls = std::vector<FormControl>;
using Page = CESStatsPage;
using Counts = CESCountPage;

constexpr int width = 814, height = 491;

FinishedControl Flat(const char* caption) {
    return Becomes<CESFlatButton>(caption);
}

FinishedControl ChosenRadio(const char* caption) {
    return Radio(caption).With(ButtonSetCurrentState, 1);
}

// The state is sent in either case, so an unchosen box is set to 0 explicitly.
FinishedControl Check(const char* caption, int isChosen = 0) {
    return Button(CheckButton, caption).With(ButtonSetCurrentState, isChosen);
}

FinishedControl Separator() {
    return TextLabel().With(LabelSetLabelBackColor, palette::line, 0);
}

FinishedControl ConditionText() {
    constexpr COLORREF blue = RGB(12, 19, 197);
    return TextLabel().With(LabelSetLabelTextColor, blue, 0);
}

FinishedControl CaptionText() {
    constexpr int points = 12;
    return TextLabel().With(LabelSetControlFont, points, "").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE);
}

// The top is that of the buttons; the label is less high and stands 2 lower to look centred beside
// them. Without lines, the lines button stays in the list but gets the same last flag as the grid
// and the colour buttons.
Controls StyleControls(int top, bool hasLines = true) {
    return {
        {1012, 133, top + 2, 56, 14, "그래프선택"},
        {Page::BarsButton, 194, top, 49, 19, Flat("막대")},
        {Page::StackedButton, 253, top, 49, 19, Flat("누적")},
        {Page::LinesButton, 312, top, 49, 19, Flat("꺾은선"), !hasLines},
    };
}

// Only the first radio button starts chosen, so a new page counts both directions.
Controls DirectionControls(int top) {
    return {
        {1011, 133, top, 56, 14, "결과선택"},
        {Counts::BothDirections, 195, top, 61, 14, ChosenRadio("수신+발신")},
        {Counts::Received, 259, top, 39, 14, Radio("수신")},
        {Counts::Sent, 301, top, 39, 14, Radio("발신")},
    };
}

// Of the five boxes only the one for all results starts checked. The positions are fixed, as all
// forms with this row have it at the same height.
const Controls& ResultControls() {
    static const Controls controls = {
        {Counts::AllResults, 195, 29, 34, 14, Check("전체", 1)}, {Counts::Connected, 232, 29, 52, 14, Check("통화성공")},
        {Counts::Missed, 287, 29, 34, 14, Check("부재")},        {Counts::MissedWhileBusy, 324, 29, 60, 14, Check("통화중부재")},
        {Counts::Failed, 387, 29, 30, 14, Check("실패")},
    };
    return controls;
}

// Shared by the count pages and the industry page, so a control moved here moves on all of them.
// The grid starts with a single column over the full width and lies on the same area as the
// charts: one chart of 792, or two of 396 where the second starts at 11 + 396 = 407.
const Controls& ConditionControls() {
    static const Controls controls = {
        {1006, 425, 19, 1, 42, Separator()},
        {1020, 436, 13, 41, 11, "검색조건"},
        {1021, 436, 32, 41, 11, "검색기간"},
        {1022, 436, 51, 41, 11, "검색옵션"},
        {Page::KindLabel, 488, 13, 244, 11, ConditionText()},
        {Page::PeriodLabel, 488, 32, 244, 11, ConditionText()},
        {Page::OptionLabel, 488, 51, 244, 11, ConditionText()},
        {Page::SearchButton, 738, 16, 49, 19, Flat("검색")},
        {Page::ExportButton, 738, 42, 49, 19, Flat("엑셀")},
        {Page::ChartView, 14, 80, 56, 22, Flat("그래프")},
        {Page::TableView, 70, 80, 56, 22, Flat("통계표")},
        {Page::Caption, 225, 79, 342, 15, CaptionText()},
        {Page::SecondCaption, 225, 96, 342, 15, CaptionText()},
        {Page::Grid, 11, 118, 792, 363, Becomes<CGridworkMng>(GridForm{.columns = {{.head = "순번", .rate = 100}}}), true},
        {Page::SearchFrame, 7, 3, 800, 65, GroupBox("")},
        {Page::ResultFrame, 7, 69, 800, 417, GroupBox("")},
    };
    return controls;
}

// Copies the controls in the order of the parts. The shared static lists stay as they are and can
// be joined again for the next form.
Controls Joined(std::initializer_list<Controls> parts) {
    Controls all;
    for (const Controls& part : parts)
        for (const FormControl& control : part) all.push_back(control);
    return all;
}

// What differs between the count pages comes in as arguments: the caption beside the button for
// the targets, and the controls between the two separators. Everything else is the same for all of
// them.
DialogForm CountForm(const char* targets, const Controls& results) {
    const Controls first = {
        {1004, 13, 19, 41, 14, "검색조건"},  {Page::OptionsButton, 57, 16, 49, 19, Flat("설정")},
        {1008, 13, 44, 41, 14, targets},     {Counts::TargetsButton, 57, 42, 49, 19, Flat("설정")},
        {1005, 119, 19, 1, 42, Separator()},
    };
    const Controls chart = {
        {Page::ColourButton, 718, 80, 85, 19, Flat("그래프색변경"), true},
        {Page::Chart, 11, 118, 792, 363, Becomes<CPlotboardMng>()},
    };
    return DialogForm("", width, height, Joined({first, results, ConditionControls(), chart}), PageStyle);
}

}  // namespace

const DialogForm& CountPageForm(CountedBy by) {
    // Three rows have to fit above the charts here, at 14, 29 and 45. The forms without result
    // boxes have only two and spread them to 18 and 41.
    static const Controls withResults = Joined({DirectionControls(14), ResultControls(), StyleControls(45)});
    static const Controls ofCallbacks = Joined(
        {{{1011, 133, 18, 56, 14, "결과선택"}, {Counts::Callbacks, 194, 18, 39, 14, ChosenRadio("콜백")}}, StyleControls(41)});
    // Indexed by the value of CountedBy, so the forms have to follow the order of its enumerators,
    // as the looks in StatsTable.cpp do. A new enumerator needs an entry in both. All five forms
    // are built on the first call, whichever is asked for.
    static const DialogForm forms[] = {
        CountForm("그룹", withResults),
        CountForm("사용자", withResults),
        CountForm("대표번호", withResults),
        CountForm("사용자", ofCallbacks),
        CountForm("상담코드", Joined({DirectionControls(18), StyleControls(41)})),
    };
    return forms[static_cast<int>(by)];
}

const DialogForm& IndustryPageForm() {
    using Industry = CESIndustryPage;
    static const Controls first = {
        {1004, 13, 19, 41, 14, "검색조건"},
        {Page::OptionsButton, 57, 16, 49, 19, Flat("설정")},
        {1005, 119, 19, 1, 42, Separator()},
    };
    static const Controls charts = {
        {Page::ColourButton, 340, 80, 66, 19, Flat("그래프1색변경"), true},
        {Industry::SecondColourButton, 737, 80, 66, 19, Flat("그래프2색변경"), true},
        {Page::Chart, 11, 118, 396, 363, Becomes<CPlotboardMng>()},
        {Industry::SecondChart, 407, 118, 396, 363, Becomes<CPlotboardMng>()},
    };
    // The result of this page cannot be drawn as lines, so the style row is made without them; it
    // also has no choice of direction.
    static const DialogForm form("", width, height, Joined({first, StyleControls(41, false), ConditionControls(), charts}),
                                 PageStyle);
    return form;
}
