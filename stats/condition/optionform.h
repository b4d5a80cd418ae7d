#pragma once

#include "controls/chart/ChartData.h"
#include "stats/condition/StatsCondition.h"
#include "uibase/dialog/DialogForm.h"

const DialogForm& SearchOptionForm();
ChartData ExampleOf(StatsKind kind);  // of what it finds
