#include "uibase/lists/searchfields.h"

FinishedControl NumberField() {
    constexpr int longest = 13;
    FinishedControl field = TextField().With(EditSetLimitText, longest).With(EditRemoveValidChar);
    for (const char character : {'-', '0', '1', '2', '3', '4', '5', '6', '7', '8', '9', '\t', '\b', '\x01', '\x03', '\x16', '\x18'})
        field.With(EditAddValidChar, static_cast<unsigned>(character));
    return field;
}

std::vector<FormControl> WithPeriod(const std::vector<FormControl>& others, PeriodPlace place) {
    const auto [dates, buttons, top] = place;
    std::vector<FormControl> controls = {
        {4060, dates - 40, top, 37, 15, "검색기간"},
        {4061, dates - 2, top, 61, 15, Becomes<CESCalendar>("9999/99/99")},
        {4062, dates + 60, top, 4, 15, "-"},
        {4063, dates + 65, top, 61, 15, Becomes<CESCalendar>("9999/99/99")},
        {4069, buttons, top, 11, 15, Becomes<CESFlatButton>("◁")},
        {4068, buttons + 12, top, 26, 15, Becomes<CESFlatButton>("금일")},
        {4070, buttons + 39, top, 11, 15, Becomes<CESFlatButton>("▷")},
        {4079, buttons + 54, top, 11, 15, Becomes<CESFlatButton>("◁")},
        {4078, buttons + 66, top, 26, 15, Becomes<CESFlatButton>("금월")},
        {4080, buttons + 93, top, 11, 15, Becomes<CESFlatButton>("▷")},
    };
    for (const FormControl& other : others) controls.push_back(other);
    return controls;
}

GridForm SearchedList(GridForm form) {
    form.firstText = "검색을 누르면 내역이 나타납니다.";
    form.emptyText = "이 조건으로 찾은 내역이 없습니다.";
    return form;
}
