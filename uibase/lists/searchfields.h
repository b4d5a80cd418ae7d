#pragma once

#include "uibase/dialog/finished.h"
#include "uibase/dialog/GridForm.h"

// What lists are searched with.

// A phone number, with dashes or without.
FinishedControl NumberField();

// The search period, with the controls that PeriodBar knows, and the others after it.
struct PeriodPlace {
    int dates = 50, buttons = 180, top = 10;
};
std::vector<FormControl> WithPeriod(const std::vector<FormControl>& others, PeriodPlace place = {});

// A list to choose from, each with the code that the server has for it.
struct SearchChoice {
    const char *name, *code;
};
FinishedControl ChoiceField(const std::vector<SearchChoice>& choices);

// The list, which says what brings its rows, and when there are none.
GridForm SearchedList(GridForm form);
