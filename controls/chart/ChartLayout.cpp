#include "controls/chart/ChartLayout.h"

#include "common/formatting.h"
#include "common/pixels.h"

#include <algorithm>
#include <ranges>

namespace {

constexpr int margin = 8, gap = 6, swatch = 12, legendShare = 3;  // at most a third of the room
constexpr int narrowestBar = 6, widestBar = 64, narrowestCategory = 24, pointSize = 8;
constexpr std::size_t mostNamedLines = 6;

CString Written(std::int64_t value) {
    CString text(std::to_string(value));
    FormatNumberText(text, FALSE);
    return text;
}

// 1, 2 or 5 with zeros behind, so that at most so many steps reach the highest value.
std::int64_t StepFor(std::int64_t highest, int most) {
    for (std::int64_t unit = 1;; unit *= 10)
        for (const int factor : {1, 2, 5})
            if (unit * factor >= highest / most + (highest % most != 0)) return unit * factor;
}

CRect Around(CPoint middle, CSize size) {
    return {{middle.x - size.cx / 2, middle.y - size.cy / 2}, size};
}

}  // namespace

ChartLayout::ChartLayout(const ChartData& data, ChartStyle style, CSize size, const ChartFont& font)
    : m_style(style), m_font(font) {
    if (data.categories.empty() || data.series.empty()) return;
    CRect room({}, size);
    room.DeflateRect(Pixels(margin), Pixels(margin));
    PlaceTitles(data, room);
    PlaceLegend(data, room);
    room.bottom -= font.lineHeight + Pixels(gap);  // the categories
    if (room.Height() < font.lineHeight || room.Width() < font.lineHeight) return;
    PlaceValueAxis(data, room);
    bottom = plot.bottom + Pixels(gap) + font.lineHeight;
    PlaceCategories(data);
    PlaceMarks(data);
    PlaceValues();
    if (data.average && style != ChartStyle::Stacked) average = HeightOf(*data.average);
    m_font = {};  // it may measure on a window that is painted only now
}

void ChartLayout::PlaceTitles(const ChartData& data, CRect& room) {
    const int line = m_font.lineHeight;
    if (!data.title.IsEmpty()) {
        title = {data.title, {room.left, room.top, room.right, room.top + line}};
        room.top += line + Pixels(gap);
    }
    if (!data.valueCaption.IsEmpty()) {
        valueCaption = {data.valueCaption, {room.left, room.top, room.right, room.top + line}};
        room.top += line / 2;  // of the highest mark of the axis
    }
    room.top += line + Pixels(gap);  // also for the value above the highest bar
    categoryCaption = {data.categoryCaption, {room.right - m_font.widthOf(data.categoryCaption), 0, room.right, 0}};
    if (!data.categoryCaption.IsEmpty()) room.right = categoryCaption.place.left - Pixels(gap);
}

// The legend with the names of so many series, and the number of the others.
std::vector<std::vector<ChartLayout::LegendEntry>> ChartLayout::LegendRows(const ChartData& data, std::size_t named,
                                                                           const CRect& room) const {
    std::vector<LegendEntry> entries;
    int unnamed = 0;
    for (int series = 0; series < static_cast<int>(data.series.size()); ++series) {
        const ChartSeries& each = data.series[series];
        if (IsShown(each) && entries.size() < named)
            entries.push_back({{each.name, {}}, series});
        else
            unnamed += IsShown(each);
    }
    if (unnamed > 0) entries.push_back({{CString::Formatted("외 %d", unnamed), {}}, others});
    if (data.average && m_style != ChartStyle::Stacked) entries.push_back({{"평균", {}}, averageLine});

    std::vector<std::vector<LegendEntry>> rows(1);
    int right = room.left;
    for (LegendEntry& entry : entries) {
        const int width = std::min(Pixels(swatch + gap) + m_font.widthOf(entry.text), room.Width());
        if (right + width > room.right && !rows.back().empty()) {
            rows.emplace_back();
            right = room.left;
        }
        entry.place = {right, 0, right + width, m_font.lineHeight};
        right = entry.place.right + 2 * Pixels(gap);
        rows.back().push_back(entry);
    }
    return rows;
}

// The legend stands in centred rows at the bottom, with as many names as fit.
void ChartLayout::PlaceLegend(const ChartData& data, CRect& room) {
    const int rowHeight = m_font.lineHeight + Pixels(gap) / 2;
    const auto most = static_cast<std::size_t>(std::max(1, room.Height() / legendShare / rowHeight));
    std::vector<std::vector<LegendEntry>> rows = LegendRows(data, data.series.size(), room);
    if (rows.size() > most) {
        const auto fits = [&](std::size_t named) { return LegendRows(data, named, room).size() <= most; };
        const auto counts = std::views::iota(std::size_t{0}, data.series.size());
        const auto tooMany = static_cast<std::ptrdiff_t>(std::ranges::partition_point(counts, fits) - counts.begin());
        rows = LegendRows(data, static_cast<std::size_t>(std::max<std::ptrdiff_t>(tooMany - 1, 0)), room);
    }

    room.bottom -= static_cast<int>(rows.size()) * rowHeight;
    int top = room.bottom;
    for (std::vector<LegendEntry>& row : rows) {
        const int shift = (room.right - row.back().place.right) / 2;
        for (LegendEntry& entry : row) {
            entry.place.OffsetRect(shift, top);
            legend.push_back(std::move(entry));
        }
        top += rowHeight;
    }
    room.bottom -= Pixels(gap);
}

std::int64_t ChartLayout::Highest(const ChartData& data) const {
    std::int64_t highest = m_style == ChartStyle::Stacked ? 0 : data.average.value_or(0);
    for (std::size_t category = 0; category < data.categories.size(); ++category) {
        std::int64_t sum = 0;
        for (const ChartSeries& series : data.series) {
            if (!IsShown(series) || category >= series.values.size()) continue;
            sum += series.values[category];
            highest = std::max(highest, m_style == ChartStyle::Stacked ? sum : series.values[category]);
        }
    }
    return highest;
}

void ChartLayout::PlaceValueAxis(const ChartData& data, CRect& room) {
    const std::int64_t highest = std::max<std::int64_t>(1, Highest(data));
    const std::int64_t step = StepFor(highest, std::max(1, room.Height() / (2 * m_font.lineHeight)));
    m_top = (highest + step - 1) / step * step;
    const int width = m_font.widthOf(Written(m_top));
    const int left = room.left;
    room.left += width + Pixels(gap);
    plot = room;
    for (std::int64_t value = 0; value <= m_top; value += step) {
        const int middle = HeightOf(value);
        valueAxis.push_back({Written(value), {left, middle - m_font.lineHeight / 2, left + width, middle + m_font.lineHeight / 2}});
    }
}

int ChartLayout::HeightOf(std::int64_t value) const {
    return plot.bottom - static_cast<int>(value * plot.Height() / m_top);
}

// As many labels as there is room for between two of them.
void ChartLayout::PlaceCategories(const ChartData& data) {
    const int count = static_cast<int>(data.categories.size());
    m_barCount = m_style == ChartStyle::Bars ? static_cast<int>(data.series.size()) : 1;
    const int narrowest = std::max(Pixels(narrowestCategory), m_barCount * Pixels(narrowestBar) + 2 * Pixels(gap));
    m_categoryWidth = std::max(plot.Width() / count, narrowest);
    m_barWidth = std::clamp((m_categoryWidth - 2 * Pixels(gap)) / m_barCount, Pixels(narrowestBar), Pixels(widestBar));
    contentWidth = std::max(plot.Width(), m_categoryWidth * count);

    int widest = 0;
    for (const CString& name : data.categories) widest = std::max(widest, m_font.widthOf(name));
    const int each = (widest + Pixels(gap) + m_categoryWidth - 1) / m_categoryWidth;
    for (int category = 0; category < count; category += each) {
        const int middle = plot.left + m_categoryWidth * category + m_categoryWidth / 2;
        const CString& name = data.categories[category];
        const int width = m_font.widthOf(name) + 2;
        const int left = std::max<int>(std::min(middle - width / 2, plot.left + contentWidth - width), plot.left);
        const bool isFree = categories.empty() || categories.back().place.right < left;
        if (isFree) categories.push_back({name, {left, plot.bottom + Pixels(gap), left + width, bottom}});
    }
    categoryCaption.place.top = plot.bottom + Pixels(gap);
    categoryCaption.place.bottom = bottom;
}

void ChartLayout::PlaceMarks(const ChartData& data) {
    for (int category = 0; category < static_cast<int>(data.categories.size()); ++category) {
        const int middle = plot.left + m_categoryWidth * category + m_categoryWidth / 2;
        int left = middle - m_barWidth * m_barCount / 2;
        std::int64_t below = 0;
        for (int series = 0; series < static_cast<int>(data.series.size()); ++series) {
            const ChartSeries& each = data.series[series];
            if (!IsShown(each)) continue;
            const auto index = static_cast<std::size_t>(category);
            const std::int64_t value = index < each.values.size() ? each.values[index] : 0;
            CRect place(left, HeightOf(below + value), left + m_barWidth, HeightOf(below));
            if (m_style == ChartStyle::Lines) place = Around({middle, HeightOf(value)}, {Pixels(pointSize), Pixels(pointSize)});
            if (m_style == ChartStyle::Bars) left += m_barWidth;
            if (m_style == ChartStyle::Stacked) below += value;
            marks.push_back({series, category, value, place});
        }
    }
}

// Above their marks, or within them where they are stacked. One that would cover another is left out.
bool ChartLayout::CoversNeighbour(std::vector<Mark>::const_iterator mark, const CRect& place) const {
    for (auto left = mark; left != marks.begin() && (--left)->place.right > place.left;)
        if (!(left->place & place).IsRectEmpty()) return true;
    for (auto right = mark + 1; right != marks.end() && right->place.left < place.right; ++right)
        if (!(right->place & place).IsRectEmpty()) return true;
    return false;
}

void ChartLayout::PlaceValues() {
    if (m_style == ChartStyle::Lines && legend.size() > mostNamedLines) return;  // the pointer tells them
    int widest = 0;
    for (auto at = marks.begin(); at != marks.end(); ++at) {
        const Mark& mark = *at;
        const CString text = Written(mark.value);
        const CSize size(m_font.widthOf(text), m_font.lineHeight);
        widest = std::max(widest, static_cast<int>(size.cx));
        const bool isInside = m_style == ChartStyle::Stacked;
        if (isInside && mark.place.Height() < size.cy) continue;
        const CPoint middle = mark.place.CenterPoint();
        const int left = std::max<int>(middle.x - size.cx / 2, plot.left);
        const CRect place({left, isInside ? middle.y - size.cy / 2 : mark.place.top - size.cy}, size);
        CRect withGap = place;  // 1 and 1 aren't 11
        withGap.left -= Pixels(gap) / 2;
        bool isFree = m_style != ChartStyle::Bars || !CoversNeighbour(at, place);
        for (auto other = values.rbegin(); isFree && other != values.rend() && other->place.left + 2 * widest > place.left; ++other)
            isFree = (other->place & withGap).IsRectEmpty();
        if (isFree) values.push_back({{text, place}, mark.series, isInside});
    }
}

const ChartLayout::Mark* ChartLayout::MarkAt(CPoint point) const {
    const int reach = Pixels(2);  // low bars can be met too
    for (auto mark = marks.rbegin(); mark != marks.rend(); ++mark) {
        CRect place = mark->place;
        place.InflateRect(0, reach);
        if (place.PtInRect(point)) return &*mark;
    }
    return nullptr;
}

int ChartLayout::SeriesAt(CPoint point) const {
    for (const LegendEntry& entry : legend)
        if (entry.place.PtInRect(point)) return std::max(entry.series, -1);
    return -1;
}
