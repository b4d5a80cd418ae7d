#include "recordings/list/listform.h"

#include "common/formatting.h"
#include "recordings/player/CEasyPlayer.h"
#include "store/options/windows.h"
#include "store/users.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/dialog/shown.h"

using namespace recordinglist;

namespace {

constexpr COLORREF headBack = RGB(229, 243, 247);

struct Head {
    const char* name;
    ColumnAlign align;
    bool isSorted;
};
constexpr Head heads[] = {{"통화일자", ColumnAlign::Centre, true}, {"시간", ColumnAlign::Centre, false},
                          {"구분", ColumnAlign::Centre, false},    {"내선", ColumnAlign::Centre, true},
                          {"고객번호", ColumnAlign::Centre, true}, {"고객명", ColumnAlign::Left, true},
                          {"녹취시간", ColumnAlign::Centre, true}};

GridForm ListForm(const std::vector<Column>& columns, const std::vector<int>& rates, int frame) {
    GridForm form{.columns = {}, .rows = 13, .frame = frame, .headBack = headBack, .emptyText = "이 기간에는 녹취가 없습니다."};
    for (std::size_t i = 0; i < columns.size(); ++i) {
        const Head& head = heads[static_cast<int>(columns[i])];
        form.columns.push_back({.head = head.name,
                                .rate = rates[i],
                                .align = head.align,
                                .sort = head.isSorted ? ColumnSort::Texts : ColumnSort::None,
                                .thenBy = columns[i] == Column::Date ? static_cast<int>(i) + 1 : -1});
    }
    return form;
}

struct Places {
    int width, from, date, to, days, months, search, numberLabel, number, numberWidth;
};

std::vector<FormControl> Controls(const Places& at, const char* number, const std::vector<FormControl>& filters, GridForm list) {
    constexpr int margin = 10;
    const FinishedControl day = Becomes<CESCalendar>("99999999");
    const auto step = [](const char* text) { return Becomes<CESFlatButton>(text); };
    std::vector<FormControl> controls = {
        {4060, margin, 10, 32, 15, TextLabel("검색기간")},
        {4061, at.from, 10, at.date, 15, day},
        {4062, at.from + at.date, 10, at.to - at.from - at.date, 15,
         TextLabel("-").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
        {4063, at.to, 10, at.date, 15, day},
        {4069, at.days, 10, 10, 15, step("◁")},
        {4068, at.days + 11, 10, 22, 15, step("금일")},
        {4070, at.days + 34, 10, 10, 15, step("▷")},
        {4079, at.months, 10, 10, 15, step("◁")},
        {4078, at.months + 10, 10, 22, 15, step("금월")},
        {4080, at.months + 33, 10, 10, 15, step("▷")},
        {SearchButton, at.search, 10, 49, 15, step("검색")},
        {4064, margin, 28, 32, 15, TextLabel("내선번호")},
        {Extension, at.from, 28, at.date, 15, TextField().With(TakeOnlyDigits)},
        {4066, at.numberLabel, 28, 32, 15, TextLabel(number)},
        {Number, at.number, 28, at.numberWidth, 15, TextField().With(TakeOnlyDigits)},
    };
    for (const FormControl& filter : filters) controls.push_back(filter);
    controls.push_back({Count, at.search, 28, 49, 15, RightText("건")});
    controls.push_back({Recordings, margin, 47, at.width - 2 * margin, 244, Becomes<CGridworkMng>(std::move(list))});
    for (const FormControl& control : CEasyPlayer::Controls(margin, 298, at.width - 2 * margin)) controls.push_back(control);
    return controls;
}

Kind BySite() {
    const std::vector<Column> columns = {Column::Date,   Column::Time,     Column::Extension,
                                         Column::Number, Column::Customer, Column::Length};
    const Places places{309, 44, 49, 101, 156, 204, 249, 95, 129, 49};
    return {DialogForm("통화내역 듣기", places.width, 342,
                       Controls(places, "전화번호", {}, ListForm(columns, {15, 13, 10, 20, 28, 14}, AllLines))),
            columns, true};
}

Kind ByDeskPhone() {
    const std::vector<Column> columns = {Column::Date,   Column::Time,     Column::Direction, Column::Extension,
                                         Column::Number, Column::Customer, Column::Length};
    const Places places{324, 42, 53, 104, 171, 219, 264, 101, 133, 53};
    const FinishedControl direction = Combo()
                                          .With(ComboAddString, "수신+발신", "", "")
                                          .With(ComboAddString, "수신", "I", "")
                                          .With(ComboAddString, "발신", "O", "")
                                          .With(ComboSetCurSel, 0);
    const std::vector<FormControl> filters = {{4081, 195, 28, 19, 15, TextLabel("구분")}, {Direction, 214, 28, 48, 15, direction}};
    const GridForm list = ListForm(columns, {15, 13, 8, 10, 20, 20, 14}, NoLines);
    return {DialogForm("통화내역 듣기", places.width, 342, Controls(places, "고객번호", filters, list)), columns, false};
}

}  // namespace

const Kind& recordinglist::KindOf(RecordedBy recorder) {
    static const Kind bySite = BySite(), byDeskPhone = ByDeskPhone();
    return recorder == RecordedBy::Site ? bySite : byDeskPhone;
}

CString recordinglist::TextOf(Column column, const Recording& recording) {
    const CString& moment = recording.moment;
    const int seconds = recording.milliseconds / 1000;
    switch (column) {
        case Column::Date: return moment.IsEmpty() ? CString() : moment.Left(4) + "-" + moment.Mid(4, 2) + "-" + moment.Mid(6, 2);
        case Column::Time:
            return moment.IsEmpty() ? CString() : moment.Mid(8, 2) + ":" + moment.Mid(10, 2) + ":" + moment.Mid(12, 2);
        case Column::Direction: return recording.direction == "I" ? "수신" : recording.direction == "O" ? "발신" : "";
        case Column::Extension: return recording.extension;
        case Column::Number: return recording.extension.IsEmpty() ? recording.number : ShownNumber(recording.number);
        case Column::Length: return CString::Formatted("%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
        case Column::Customer: break;
    }
    return "";
}

CString recordinglist::ShownFile(const Recording& recording) {
    CString number = recording.number, name = recording.name;
    MaskPhoneNumber(number, GetSecurityInfo(GetCurrentID()));
    if (!number.IsEmpty()) name.Replace(recording.number, number);
    return name;
}
