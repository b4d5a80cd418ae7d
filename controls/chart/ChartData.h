#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

#include <cstdint>
#include <optional>
#include <vector>

enum class ChartStyle { Bars, Stacked, Lines };

struct ChartSeries {
    CString name;
    std::vector<std::int64_t> values;  // one for each category
    bool isSum = false;                // of the others: left out where those are stacked
    std::optional<COLORREF> colour{};  // none: the colour of its place among the series
};

struct ChartData {
    CString title;
    CString valueCaption, categoryCaption;
    std::vector<CString> categories;
    std::vector<ChartSeries> series;
    std::optional<std::int64_t> average;  // a dashed line over all categories; left out where values are stacked
};
