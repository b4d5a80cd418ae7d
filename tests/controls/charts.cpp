/*
 * Checks where a chart puts its bars, labels and legend, and which series a click selects. Most
 * tests build a ChartLayout straight from data, style, size and font and compare the rectangles,
 * so they need no window. Only the last one puts a real chart control into an owner and reads its
 * messages.
 */
#include "controls/chart/ChartLayout.h"
#include "controls/chart/Plotboard.h"
#include "tests/controls/FieldsOwner.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;

constexpr CSize room(600, 300);
// Measures each character as 8 wide and lines as 16 high, so the results don't depend on installed
// fonts.
const ChartFont font{[](const CString& text) { return text.GetLength() * 8; }, 16};

// Gives the same value to each series in each category. Zero for either count is allowed and
// leaves that list empty.
ChartData Chart(int series, int categories, std::int64_t value = 12) {
    ChartData data;
    for (int each = 0; each < categories; ++each) data.categories.push_back(CString::Formatted("%02d", each + 1));
    for (int each = 0; each < series; ++each)
        data.series.push_back({.name = CString::Formatted("S%d", each), .values = std::vector(categories, value)});
    return data;
}

// Compares each pair once. Rectangles that merely touch have an empty intersection and don't count
// as overlapping.
bool Overlap(const std::vector<CRect>& places) {
    for (std::size_t one = 0; one < places.size(); ++one)
        for (std::size_t other = 0; other < one; ++other)
            if (!(places[one] & places[other]).IsRectEmpty()) return true;
    return false;
}

TEST(Charts, DrawValuesToScaleAndNameThemAllTheZerosToo) {
    ChartData data = Chart(2, 1);
    data.series[0].values = {0};
    data.series[1].values = {1200};
    data.average = 600;
    const ChartLayout layout(data, ChartStyle::Bars, room, font);
    ASSERT_EQ(layout.marks.size(), 2u);
    EXPECT_EQ(layout.marks[0].place.Height(), 0);
    // The average of 600 is half of 1200, so the bar must be twice as high as the average line,
    // give or take a pixel of rounding.
    EXPECT_NEAR(layout.marks[1].place.Height(), 2 * (layout.plot.bottom - layout.average.value()), 1);
    ASSERT_EQ(layout.values.size(), 2u);
    EXPECT_EQ(layout.values[0].text, "0");
    EXPECT_EQ(layout.values[1].text, "1,200");
}

TEST(Charts, StackPartsWithoutTheirSumAndTheAverage) {
    ChartData data = Chart(3, 2);
    data.series[2].isSum = true;
    data.average = 12;
    const ChartLayout layout(data, ChartStyle::Stacked, room, font);
    // Two parts in two categories; the sum series gets no marks and no place in the legend.
    ASSERT_EQ(layout.marks.size(), 4u);
    // Parts of one category follow each other in marks, and y grows downwards, so the second
    // stands on the first.
    EXPECT_EQ(layout.marks[1].place.bottom, layout.marks[0].place.top);
    EXPECT_EQ(layout.legend.size(), 2u);
    EXPECT_FALSE(layout.average);
}

TEST(Charts, StayLegibleWithManySeriesAndCategories) {
    for (const ChartStyle style : {ChartStyle::Bars, ChartStyle::Stacked, ChartStyle::Lines}) {
        const ChartLayout layout(Chart(120, 31), style, room, font);
        std::vector<CRect> categories, values, legend;
        for (const auto& label : layout.categories) categories.push_back(label.place);
        for (const auto& label : layout.values) values.push_back(label.place);
        for (const auto& entry : layout.legend) legend.push_back(entry.place);
        EXPECT_FALSE(Overlap(categories));
        EXPECT_FALSE(Overlap(values));
        EXPECT_FALSE(Overlap(legend));
        // However much there is to name, the plot keeps more than 100 of the 300 pixels.
        EXPECT_GT(layout.plot.Height(), room.cy / 3);
        EXPECT_GE(layout.contentWidth, layout.plot.Width());
    }
}

TEST(Charts, TellHowManyTheLegendLeavesOut) {
    ChartData data = Chart(300, 1);
    data.average = 12;
    const ChartLayout layout(data, ChartStyle::Bars, room, font);
    ASSERT_GT(layout.legend.size(), 3u);
    // The last two entries are the count of those left out and the average. With 10 entries 8
    // series are named, and the text says 292 more.
    const auto named = static_cast<int>(layout.legend.size()) - 2;
    EXPECT_EQ(layout.legend[layout.legend.size() - 2].text, CString::Formatted("외 %d", 300 - named));
    EXPECT_EQ(layout.legend.back().text, "평균");
    for (const auto& entry : layout.legend) EXPECT_LE(entry.place.right, room.cx);
}

TEST(Charts, TellTheValuesOfEqualNarrowBars) {
    const ChartFont font{[](const CString& text) { return text.GetLength() * 8; }, 17};
    const ChartLayout layout(Chart(14, 30, 1), ChartStyle::Bars, room, font);
    // 14 series in 30 categories make 420 bars, so at least 210 need a label.
    EXPECT_GE(layout.values.size(), layout.marks.size() / 2);
}

// Expects nothing of the result; the layouts only have to be built without failing. The largest
// value doesn't fit into 32 bits.
TEST(Charts, TakeAnySizeAndNoData) {
    for (const ChartData& data : {ChartData(), Chart(0, 3), Chart(3, 0), Chart(5, 5, 0), Chart(2, 2, 4'000'000'000'000)})
        for (const CSize size : {CSize(), CSize(5, 5), CSize(60, 40), room})
            for (const ChartStyle style : {ChartStyle::Bars, ChartStyle::Stacked, ChartStyle::Lines})
                ChartLayout(data, style, size, font);
}

TEST(Charts, TellWhichSeriesIsClickedAt) {
    FieldsOwner owner;
    CWnd* chart = CreatePlotboardCtrl(&owner);
    owner.Put(chart);
    chart->MoveWindow(0, 0, room.cx, room.cy);
    ChartSetData(chart, Chart(2, 1));
    // Drops what the setup has sent, so that only the two clicks are compared.
    owner.Take();
    // A little right of the middle lies the second series, number 1. The click near the upper
    // right corner hits none and reports -1.
    chart->SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(room.cx / 2 + 25, room.cy / 2));
    EXPECT_EQ(ChartGetSelectedSeries(chart), 1);
    chart->SendMessage(WM_LBUTTONDOWN, MK_LBUTTON, MAKELPARAM(room.cx - 10, 2));
    EXPECT_THAT(owner.Take(), ElementsAre(Heard{WM_CHART_SELECT, 1}, Heard{WM_CHART_SELECT, -1}));
    DestroyPlotboardCtrl(chart);
}

}  // namespace
