#pragma once

#include "uibase/dialog/finished.h"
#include "uibase/dialog/GridForm.h"

// What lists are searched with.

// A phone number, with dashes or without.
FinishedControl NumberField();

// The search period in the upper left, in the places that PeriodBar knows, and the other controls after it.
std::vector<FormControl> WithPeriod(const std::vector<FormControl>& others);

// A list to choose from, each with the code that the server has for it.
struct SearchChoice {
    const char *name, *code;
};
FinishedControl ChoiceField(const std::vector<SearchChoice>& choices);

// The list, which says what brings its rows, and when there are none.
GridForm SearchedList(GridForm form);
