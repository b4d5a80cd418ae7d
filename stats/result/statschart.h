/*
 * Makes chart data from a search's result, in the chosen direction.
 */
#pragma once

#include "controls/chart/ChartData.h"
#include "stats/result/StatsResult.h"

ChartData ChartOf(const StatsResult& result, CallDirection direction);
