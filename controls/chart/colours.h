#pragma once

#include "controls/chart/ChartData.h"

constexpr COLORREF averageColour = RGB(255, 0, 0);

COLORREF ColourOf(const ChartData& data, int series);
