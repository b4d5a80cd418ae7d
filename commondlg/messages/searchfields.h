#pragma once

#include "uibase/dialog/finished.h"

// What windows of messages are searched with.

// A phone number, with dashes or without.
FinishedControl NumberField();

// The search period in the upper left, in the places that PeriodBar knows, and the other controls after it.
std::vector<FormControl> WithPeriod(const std::vector<FormControl>& others);
