#include "common/palette.h"
#include "common/pixels.h"
#include "controls/chart/colours.h"
#include "controls/chart/CPlotboardCtrl.h"
#include "drawing/CESMemDC.h"

namespace {

constexpr COLORREF white = RGB(255, 255, 255), axisColour = RGB(223, 223, 223), axisText = RGB(166, 166, 166);
constexpr COLORREF textColour = RGB(120, 120, 120), chosenGround = RGB(235, 240, 243);
constexpr int swatch = 12, lineWidth = 2;

void Write(CDC& dc, const ChartLayout::Label& label, COLORREF colour, UINT align) {
    CRect place = label.place;
    dc.SetTextColor(colour);
    dc.DrawText(label.text, &place, align | DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
}

bool IsDark(COLORREF colour) {
    return 299 * GetRValue(colour) + 587 * GetGValue(colour) + 114 * GetBValue(colour) < 140'000;
}

}  // namespace

void CPlotboardCtrl::OnPaint() {
    CPaintDC screen(this);
    const CRect client = GetClientRect();
    if (client.IsRectEmpty() || !m_buffer.EnsureSize(&screen, client.Width(), client.Height())) return;
    CESMemDC dc(&screen, &m_buffer, client.Width(), client.Height());
    dc.FillSolidRect(client, white);
    if (!m_layout.IsEmpty()) Draw(dc);
}

void CPlotboardCtrl::Draw(CDC& dc) const {
    const Selected font(dc, GetDrawFont());
    dc.SetBkMode(TRANSPARENT);
    DrawAround(dc);

    const int saved = dc.SaveDC();
    dc.IntersectClipRect({m_layout.plot.left, 0, m_layout.plot.right, m_layout.bottom});
    dc.SetViewportOrg(-m_offset, 0);
    DrawScrolledPart(dc);
    dc.RestoreDC(saved);
}

void CPlotboardCtrl::DrawAround(CDC& dc) const {
    const CRect& plot = m_layout.plot;
    Write(dc, m_layout.title, palette::ink, DT_CENTER);
    Write(dc, m_layout.valueCaption, textColour, DT_LEFT);
    Write(dc, m_layout.categoryCaption, textColour, DT_LEFT);
    for (const ChartLayout::Label& value : m_layout.valueAxis) {
        const int height = value.place.CenterPoint().y;
        dc.FillSolidRect({plot.left, height, plot.right, height + 1}, axisColour);
        Write(dc, value, axisText, DT_RIGHT);
    }
    for (const ChartLayout::LegendEntry& entry : m_layout.legend) {
        if (entry.series == ChartLayout::others) {
            Write(dc, entry, textColour, DT_LEFT);
            continue;
        }
        const bool isAverage = entry.series == ChartLayout::averageLine;
        if (!isAverage && entry.series == m_selected) dc.FillSolidRect(entry.place, chosenGround);
        const int middle = entry.place.CenterPoint().y, height = isAverage ? Pixels(lineWidth) : Pixels(swatch);
        dc.FillSolidRect(CRect({entry.place.left, middle - height / 2}, {Pixels(swatch), height}),
                         isAverage ? averageColour : ColourOf(m_data, entry.series));
        ChartLayout::Label name = entry;
        name.place.left += Pixels(swatch) + Pixels(lineWidth) * 2;
        Write(dc, name, textColour, DT_LEFT | DT_END_ELLIPSIS);
    }
}

void CPlotboardCtrl::DrawScrolledPart(CDC& dc) const {
    CRect visible = m_layout.plot;
    visible.OffsetRect(m_offset, 0);
    const auto isVisible = [&](const CRect& place) { return place.right > visible.left && place.left < visible.right; };

    if (m_style == ChartStyle::Lines) DrawLines(dc);
    DrawMarks(dc, visible);
    if (m_layout.average) {
        CPen pen(PS_DASH, Pixels(lineWidth), averageColour);
        const Selected selected(dc, &pen);
        dc.MoveTo(visible.left, *m_layout.average);
        dc.LineTo(visible.right, *m_layout.average);
    }
    for (const ChartLayout::ValueLabel& value : m_layout.values) {
        if (!isVisible(value.place)) continue;
        if (m_layout.average && m_style == ChartStyle::Bars) {  // the line would strike it out
            CRect ground = value.place;
            ground.DeflateRect(0, Pixels(lineWidth));
            dc.FillSolidRect(ground, white);
        }
        const bool isOnDark = value.isInside && IsDark(ColourOf(m_data, value.series));
        Write(dc, value, isOnDark ? white : value.isInside ? palette::ink : textColour, DT_CENTER);
    }
    for (const ChartLayout::Label& category : m_layout.categories)
        if (isVisible(category.place)) Write(dc, category, axisText, DT_CENTER);
}

void CPlotboardCtrl::DrawMarks(CDC& dc, const CRect& visible) const {
    for (const ChartLayout::Mark& mark : m_layout.marks) {
        if (mark.place.right <= visible.left || mark.place.left >= visible.right) continue;
        dc.FillSolidRect(mark.place, ColourOf(m_data, mark.series));
        if (mark.series == m_selected) dc.Draw3dRect(mark.place, palette::ink, palette::ink);
    }
}

void CPlotboardCtrl::DrawLines(CDC& dc) const {
    std::vector<std::vector<POINT>> lines(m_data.series.size());
    for (const ChartLayout::Mark& mark : m_layout.marks) lines[mark.series].push_back(mark.place.CenterPoint());
    for (int series = 0; series < static_cast<int>(lines.size()); ++series) {
        CPen pen(PS_SOLID, Pixels(lineWidth), ColourOf(m_data, series));
        const Selected selected(dc, &pen);
        const std::vector<POINT>& line = lines[series];
        dc.Polyline(line.data(), static_cast<int>(line.size()));
    }
}
