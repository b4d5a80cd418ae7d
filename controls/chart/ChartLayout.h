#pragma once

#include "controls/chart/ChartData.h"
#include "platform/geometry.h"

#include <functional>

struct ChartFont {
    std::function<int(const CString& text)> widthOf;
    int lineHeight;
};

// Where everything of a chart stands. What belongs to the categories may be wider than the plot and is scrolled within it.
class ChartLayout {
public:
    static constexpr int averageLine = -1, others = -2;  // in place of a series

    struct Label {
        CString text;
        CRect place;
    };
    struct Mark {  // a bar, a part of one, or the point of a line
        int series, category;
        std::int64_t value;
        CRect place;
    };
    struct ValueLabel : Label {
        int series;
        bool isInside = false;  // of its mark
    };
    struct LegendEntry : Label {
        int series;
    };

    ChartLayout() = default;
    ChartLayout(const ChartData& data, ChartStyle style, CSize room, const ChartFont& font);

    bool IsEmpty() const { return marks.empty(); }
    const Mark* MarkAt(CPoint point) const;  // in the scrolled coordinates
    int SeriesAt(CPoint point) const;        // of the legend; -1: none

    CRect plot;  // the part that is scrolled reaches down to the labels of the categories
    int bottom = 0, contentWidth = 0;
    std::optional<int> average;  // its height
    Label title, valueCaption, categoryCaption;
    std::vector<Label> valueAxis;
    std::vector<LegendEntry> legend;
    std::vector<Label> categories;
    std::vector<Mark> marks;  // from left to right
    std::vector<ValueLabel> values;

private:
    bool IsShown(const ChartSeries& series) const { return !series.isSum || m_style != ChartStyle::Stacked; }
    void PlaceTitles(const ChartData& data, CRect& room);
    void PlaceLegend(const ChartData& data, CRect& room);
    std::vector<std::vector<LegendEntry>> LegendRows(const ChartData& data, std::size_t named, const CRect& room) const;
    void PlaceValueAxis(const ChartData& data, CRect& room);
    void PlaceCategories(const ChartData& data);
    void PlaceMarks(const ChartData& data);
    void PlaceValues();
    bool CoversNeighbour(std::vector<Mark>::const_iterator mark, const CRect& place) const;
    std::int64_t Highest(const ChartData& data) const;
    int HeightOf(std::int64_t value) const;

    ChartStyle m_style = ChartStyle::Bars;
    ChartFont m_font;
    std::int64_t m_top = 1;  // of the value axis
    int m_categoryWidth = 0, m_barWidth = 0, m_barCount = 0;
};
