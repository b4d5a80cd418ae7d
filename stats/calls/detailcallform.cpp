/*
 * Describes how the dialog of single calls looks: its controls with their places and first values,
 * and the grid's columns. The small functions at the top turn fields of a reply row into the texts
 * of cells. The form is built once and shared, while the column list is made anew for each caller
 * because it depends on the counselling types.
 */
#include "stats/calls/detailcallform.h"

#include "stats/calls/CESStatsDetailCall.h"
#include "transactions/statistics.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"
#include "uibase/requests/CounsellingTypes.h"

using namespace tr6401;

namespace detailcalls {
namespace {

using C = CESStatsDetailCall;

// The moment is a day of eight digits followed by the time: from "20240305093000" Mid(8) leaves
// "093000", which is shown as 09:30:00.
CString TimeIn(const TrRow& row, Field moment) {
    return FormattedField(row.Text(moment).Mid(8), FieldTime);
}

// 24.03.05 09:30:00
GridValue BegunAt(const TrRow& row) {
    // The first two digits of the year are skipped, so "20240305" gives "24", "03" and "05".
    const CString day = row.Text(call::begun);
    return day.Mid(2, 2) + "." + day.Mid(4, 2) + "." + day.Mid(6, 2) + " " + TimeIn(row, call::begun);
}

GridValue EndedAt(const TrRow& row) {
    return TimeIn(row, call::ended);
}

GridValue DurationOf(const TrRow& row) {
    // 3725 seconds become 01:02:05: 3725 / 3600 is 1, 62 % 60 is 2 and 3725 % 60 is 5. The hours
    // aren't wrapped at a day.
    const int seconds = row.Number(call::seconds);
    return CString::Formatted("%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

GridValue DirectionOf(const TrRow& row) {
    // These codes differ from those that the search sends. In a reply "0" is a received call and
    // "1" a dialled one, while in the form's list "1" is received, "2" dialled and "0" stands for
    // both. Another code leaves the cell empty.
    const CString code = row.Text(call::direction);
    return code == "0" ? "수신" : code == "1" ? "발신" : "";
}

// Serves both the cells, which look up a name by its code, and the search list of the form, so a
// state added here appears in both.
constexpr CodeName states[] = {{"통화성공", "11"}, {"부재", "21"}, {"통화중부재", "22"}, {"실패", "31"}};

GridValue StateOf(const TrRow& row) {
    for (const auto& [name, code] : states)
        if (row.Text(call::state) == code) return name;
    return "";
}

// Takes the choices by value because it puts one for everything in front. Its code "0" is what a
// search sends when the user doesn't narrow it.
FinishedControl ListOf(std::vector<CodeName> choices) {
    choices.insert(choices.begin(), {"전체", "0"});
    return ChoiceOf(choices);
}

FinishedControl HourList(int chosen) {
    // Static so that the pointers handed to With below stay good after this function has returned.
    // The 25 entries start at 0, so position and hour are equal; SearchRequest relies on that when
    // it reads the position.
    static const std::vector<CString> hours = [] {
        std::vector<CString> all;
        for (int hour = 0; hour <= 24; ++hour) all.push_back(std::to_string(hour));
        return all;
    }();
    FinishedControl list = Combo();
    for (const CString& hour : hours) list.With(ComboAddString, hour.GetString(), hour.GetString(), "");
    // Because of that equality HourList(18) selects the entry "18".
    return list.With(ComboSetCurSel, chosen);
}

FinishedControl Note(const char* text) {
    return TextLabel(text).With(LabelSetFontBold, 1);
}

}  // namespace

GridForm List(const CounsellingTypes& types) {
    constexpr short headRow = 65;
    // Captures the types by reference, so they must live as long as the form returned here is in
    // use.
    const auto resultOf = [&types](const TrRow& row) { return GridValue(types.Name(row.Text(call::result))); };
    // The rates of the ten columns add up to 100; a wider column has to take its share from
    // another. The number of rows is the page size that the search asks for, so one reply fills
    // the list once.
    return SearchedList(
        {.columns = {{.head = "통화시작시각", .rate = 12, .value = BegunAt},
                     {.head = "종료시각", .rate = 8, .value = EndedAt},
                     {.head = "통화시간", .rate = 8, .value = DurationOf},
                     {.head = "통화구분", .rate = 7, .value = DirectionOf},
                     {.head = "통화상태", .rate = 10, .value = StateOf},
                     {.head = "내선번호", .rate = 10, .field = call::extension},
                     {.head = "담당자명", .rate = 10, .field = call::userName},
                     {.head = "상담결과", .rate = 10, .value = resultOf},
                     {.head = "고객번호", .rate = 10, .value = NumberIn(call::number)},
                     {.head = "고객명", .rate = 15, .align = ColumnAlign::Left, .value = NameIn(call::customerName)}},
         .rows = pageSize,
         .lastLine = true,
         .headBack = ESGDIGetColor(headRow),
         .trimsTexts = false});
}

const DialogForm& Form() {
    constexpr int pagePoints = 10;
    const std::vector<CodeName> allStates(std::begin(states), std::end(states));
    // Built at the first call, so nothing that varies between dialogs can go in. The codes of the
    // search fields matter elsewhere: SearchRequest treats "2" and "4" as names. The text field
    // takes as many characters as the request's field is wide.
    static const DialogForm form(
        "", 698, 434,
        {
            {4060, 14, 13, 41, 15, "검색일시"},
            {C::From, 58, 13, 62, 15, Becomes<CESCalendar>("9999/99/99")},
            {C::FromHour, 122, 13, 30, 15, HourList(8)},
            {4062, 154, 13, 8, 15, "-"},
            {C::To, 162, 13, 62, 15, Becomes<CESCalendar>("9999/99/99")},
            {C::ToHour, 226, 13, 30, 15, HourList(18)},
            {C::DayBack, 264, 13, 11, 15, Becomes<CESFlatButton>("◁")},
            {C::Today, 276, 13, 26, 15, Becomes<CESFlatButton>("금일")},
            {C::DayOn, 303, 13, 11, 15, Becomes<CESFlatButton>("▷")},
            {C::MonthBack, 318, 13, 11, 15, Becomes<CESFlatButton>("◁")},
            {C::ThisMonth, 330, 13, 26, 15, Becomes<CESFlatButton>("금월")},
            {C::MonthOn, 357, 13, 11, 15, Becomes<CESFlatButton>("▷")},
            {4161, 14, 32, 41, 15, "검색"},
            {C::Direction, 58, 32, 62, 15, ListOf({{"발신", "2"}, {"수신", "1"}})},
            {C::State, 122, 32, 66, 15, ListOf(allStates)},
            {C::SearchField, 190, 32, 86, 15,
             ListOf({{"내선번호", "1"}, {"담당자명", "2"}, {"전화(고객)번호", byNumber}, {"이름(고객)", "4"}})},
            {C::SearchText, 278, 32, 142, 15, TextField().With(EditSetLimitText, searchText.width)},
            {C::SearchButton, 635, 13, 49, 15, Becomes<CESFlatButton>("검색")},
            {C::ExportButton, 635, 32, 49, 15, Becomes<CESFlatButton>("저장")},
            {C::Count, 14, 58, 180, 13, TextLabel("총 조회 : 0건")},
            {C::Grid, 11, 73, 676, 282, Becomes<CGridworkMng>(GridForm{.columns = {{.rate = 100}}})},
            {C::Pages, 182, 360, 334, 17, Becomes<CGlidebarMng>().With(SliderSetControlFont, pagePoints, "")},
            {4051, 14, 380, 676, 12, Note("1. 통화시작시각 : 벨울림 시각(수신 호) 또는 전화걸기 시작한 시각(발신 호)")},
            {4052, 14, 392, 676, 12,
             Note("2. 종료시각 : 통화종료시각(수신, 발신) 또는 벨울림 종료시각(수신부재), 전화발신 중 종료한 시각(발신부재)")},
            {4053, 14, 404, 676, 12, Note("3. 통화시간 = 통화종료시각 - 통화연결시각 (부재호는 통화시간이 0임)")},
            {4054, 14, 416, 676, 12, Note("4. 검색일시 : 동일 일자 검색 시 해당 시간 내 통화내역을 확인할 수 있습니다.")},
            {1092, 7, 3, 684, 50, GroupBox("")},
            {1007, 7, 53, 684, 326, GroupBox("")},
        },
        PageStyle);
    return form;
}

}  // namespace detailcalls
