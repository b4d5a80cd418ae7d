#pragma once

#include "uibase/dialog/finished.h"
#include "uibase/dialog/GridForm.h"
#include "uibase/lists/codes.h"

// What lists are searched with.

// A phone number, with dashes or without.
FinishedControl NumberField();

// The search period, with the controls that PeriodBar knows, and the others after it.
struct PeriodPlace {
    int dates = 50, buttons = 180, top = 10;
};
std::vector<FormControl> WithPeriod(const std::vector<FormControl>& others, PeriodPlace place = {});

// The list, which says what brings its rows, and when there are none.
GridForm SearchedList(GridForm form);
