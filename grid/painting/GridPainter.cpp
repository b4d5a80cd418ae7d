#include "grid/painting/GridPainter.h"

#include "drawing/gdi/Paintkit.h"
#include "grid/painting/colours.h"
#include "grid/painting/lines.h"
#include "grid/painting/places.h"

namespace {

constexpr int editIndent = 5, margin = 4;

// Borders on the right and below stand where the next cells begin.
CRect WithLines(const CRect& cell) {
    return {cell.left, cell.top, cell.right + 1, cell.bottom + 1};
}

CRect EditFrame(const CRect& cell, bool hasTopLine) {
    return {cell.left + 5, cell.top + (hasTopLine ? 5 : 4), cell.right - 3, cell.bottom - 5};
}

}  // namespace

GridPainter::GridPainter(CDC& dc, const CGridworkBase& grid, const GridLook& look, const GridTouch& touch, GridImages& images,
                         Fonts fonts)
    : m_dc(dc),
      m_grid(grid),
      m_look(look),
      m_touch(touch),
      m_fonts(fonts),
      m_painter(dc, images, look),
      m_headBack(ESGDIGetColor(HeadBack)) {
    const GridBands& bands = grid.data.bands;
    m_bands[0] = bands.first == CLR_NONE ? ESGDIGetColor(FirstBand) : bands.first;
    m_bands[1] = bands.second == CLR_NONE ? ESGDIGetColor(SecondBand) : bands.second;
}

void GridPainter::DrawGrid(const CRect& window) {
    const int fixed = m_grid.layout.fixedColumns, columns = m_grid.data.columns.Count();
    if (m_fonts.normal) m_dc.SelectObject(m_fonts.normal);
    m_dc.SetBkMode(TRANSPARENT);
    m_painter.Fill(window, m_look.back);
    DrawBodyRows(fixed, columns);
    DrawBodyRows(0, fixed);
    if (m_grid.data.rows.Count() == 0) DrawEmptyText(window);
    if (m_look.lastLine) DrawLastLine(window);
    if (m_touch.byKeyboard) DrawFocus(window);
    DrawHeadCells(fixed, columns);
    DrawHeadCells(0, fixed);
    if (m_touch.guide >= 0) m_painter.DrawLine(m_touch.guide, 0, m_touch.guide + 1, window.bottom, blue);
    if (m_look.drawsOuterLine) DrawOuterFrame(window);
}

void GridPainter::DrawBodyRows(int from, int to) {
    const GridLayout& layout = m_grid.layout;
    const auto eachCell = [&](auto draw) {
        for (int row = layout.TopRow(); row < layout.VisibleRowsEnd(); ++row) {
            for (int position = from; position < to; ++position) {
                CRect cell;
                if (layout.GetCellRect(row, position, cell) && m_dc.RectVisible(WithLines(cell)))
                    (this->*draw)(cell, row, position);
            }
        }
    };
    eachCell(&GridPainter::DrawBodyCell);
    eachCell(&GridPainter::DrawBodyLines);
}

void GridPainter::DrawBodyCell(const CRect& cell, int row, int position) {
    const CInfoColFormat& format = *m_grid.data.columns.Shown(position);
    const CInfoBodyCol& body = *m_grid.data.CellAt(row, position);
    const GridHit place{-1, row, position};
    const COLORREF back = BackOf(row, position);
    m_painter.Fill(cell, back);
    switch (format.kind) {
        case CellKind::PushButton:
            return m_painter.DrawPushButton(cell, body.text, static_cast<UINT>(format.AlignOf(row)), ForeOf(body),
                                            m_touch.pressed == place);
        case CellKind::FlatButton:
            return m_painter.DrawFlatButton(FlatButtonFace(cell), body.text, ForeOf(body), back, m_touch.hovered == place,
                                            m_touch.pressed == place);
        case CellKind::CheckBox: return m_painter.DrawCheckBox(cell, format.AlignOf(row), body.check, body.Extras().enabled);
        case CellKind::Image: {
            const char* state = m_touch.pressed == place ? "_d.bmp" : m_touch.hovered == place ? "_o.bmp" : "_u.bmp";
            return m_painter.DrawPicture(cell, format.image + state);
        }
        default: return DrawTextCell(cell, row, position);
    }
}

void GridPainter::DrawTextCell(const CRect& cell, int row, int position) {
    const CInfoColFormat& format = *m_grid.data.columns.Shown(position);
    const CInfoBodyCol& body = *m_grid.data.CellAt(row, position);
    if (body.image) m_painter.DrawImage(cell, body.image, m_grid.layout.metrics.bodyRowHeight);
    if (m_touch.edited == GridHit{-1, row, position}) return DrawEditFrame(cell, format);
    if (body.text.empty()) return;

    const bool merged = format.mergeSpan > 1 && m_grid.data.bands.LineOf(row) == format.mergeLine;
    const UINT align =
        static_cast<UINT>(merged ? format.mergeFormat : format.AlignOf(row)) | DT_VCENTER | DT_SINGLELINE | DT_END_ELLIPSIS;
    CRect area = TextArea(cell);
    if (format.kind == CellKind::Edit) area.left += editIndent;
    if (!format.multiline && !format.wraps) return m_painter.DrawText(body.text, area, align, ForeOf(body));

    const std::vector<std::string> lines =
        LinesOf(format.wraps ? Wrapped(m_dc, body.text, area.Width()) : body.text, m_grid.trimsTexts);
    const int shown = ShownLines(static_cast<int>(lines.size()), area.Height(), cell.Height());
    for (int line = 0; line < shown; ++line) {
        const int height = area.Height() / shown;
        const CRect slice(area.left, area.top + line * height, area.right, area.top + (line + 1) * height);
        m_painter.DrawText(lines[line], slice, align, ForeOf(body));
    }
}

void GridPainter::DrawEditFrame(const CRect& cell, const CInfoColFormat& format) {
    CRect frame = EditFrame(cell, format.borders.top);
    m_dc.FillSolidRect(frame, m_look.line);
    frame.DeflateRect(1, 1);
    m_dc.FillSolidRect(frame, white);
}

void GridPainter::DrawBodyLines(const CRect& cell, int row, int position) {
    const CInfoColFormat& format = *m_grid.data.columns.Shown(position);
    CellBorders borders = format.borders;
    if (row == m_grid.layout.TopRow() && format.kind != CellKind::Image) borders.top = false;
    const bool bold = m_look.boldEvery > 0 && (row + 1) % m_look.boldEvery == 0;
    DrawLines(format.kind == CellKind::FlatButton ? FlatButtonFace(cell) : cell, borders, m_look.line, bold, m_look.shortLines);
}

void GridPainter::DrawLines(const CRect& cell, CellBorders borders, COLORREF colour, bool bold, bool canBeShort) {
    const CSize window = m_grid.layout.Client();
    const auto drawDown = [&](int x, bool atEdge) {
        const int gap = canBeShort && !atEdge ? cell.Height() / 4 : 0;
        m_painter.DrawLine(x, cell.top + gap, x + 1, cell.bottom - gap, colour);
    };
    if (borders.top) m_painter.DrawLine(cell.left, cell.top, cell.right, cell.top + 1, colour);
    if (borders.bottom) m_painter.DrawLine(cell.left, cell.bottom - bold, cell.right, cell.bottom + 1, colour);
    if (borders.left) drawDown(cell.left, cell.left <= 1);
    if (borders.right) drawDown(cell.right, cell.right >= window.cx - 1);
}

// Around the cell that the space bar presses, or the row that has the focus, else the first in sight, from which the keys start; an
// empty grid has it around its body.
void GridPainter::DrawFocus(const CRect& window) {
    const GridLayout& layout = m_grid.layout;
    const int row = m_grid.focus.row < 0 ? layout.TopRow() : m_grid.focus.row;
    CRect area(window.left + 1, layout.metrics.headHeight + 1, window.right - 1, window.bottom - 1);
    if (m_grid.data.rows.Count() > 0) {
        if (row < layout.TopRow() || row >= layout.VisibleRowsEnd()) return;
        const RowMetrics::Span line = layout.metrics.BodyLine(row - layout.TopRow());
        area.top = line.top;
        area.bottom = line.bottom;
        CRect cell;
        if (m_grid.IsActive(m_grid.focus.column) && layout.GetCellRect(row, m_grid.focus.column, cell)) area = cell;
    }
    m_dc.DrawFocusRect(area);
}

void GridPainter::DrawEmptyText(CRect area) {
    area.top = m_grid.layout.metrics.headHeight;
    area.DeflateRect(margin, margin);
    CRect text(0, 0, area.Width(), 0);
    m_dc.DrawText(m_look.emptyText, &text, DT_WORDBREAK | DT_CALCRECT | DT_NOPREFIX);
    area.top += std::max((area.Height() - text.Height()) * 2 / 5, 0);
    m_painter.DrawText(m_look.emptyText, area, DT_CENTER | DT_WORDBREAK, quietText);
}

void GridPainter::DrawLastLine(const CRect& window) {
    const GridLayout& layout = m_grid.layout;
    const int lines = layout.VisibleRowsEnd() - layout.TopRow();
    if (lines < 1) return;
    const int y = layout.metrics.BodyLine(lines - 1).bottom - (lines == layout.metrics.Page());
    const int right = std::min(window.right, m_grid.data.columns.VisibleWidth() - layout.Offset());
    m_painter.DrawLine(window.left, y, right, y + 1, m_look.line);
}

void GridPainter::DrawHeadCells(int from, int to) {
    const GridLayout& layout = m_grid.layout;
    if (!m_dc.RectVisible(CRect(0, 0, layout.Client().cx, layout.metrics.headHeight + 1))) return;
    const auto eachCell = [&](auto draw) {
        for (int headRow = 0; headRow < layout.metrics.headRows; ++headRow) {
            for (int position = from; position < to; ++position) {
                CRect cell;
                if (layout.GetHeadCellRect(headRow, position, cell) && cell.right > cell.left) draw(cell, headRow, position);
            }
        }
    };
    eachCell([&](const CRect& cell, int headRow, int position) { DrawHeadCell(cell, headRow, position); });
    eachCell([&](const CRect& cell, int headRow, int position) {
        const CInfoHeadCell& head = *m_grid.data.HeadAt(headRow, position);
        if (head.kind == CellKind::PushButton)
            DrawLines(cell, {true, true, true, true}, m_look.fixedLine, false, false);
        else
            DrawLines(cell, head.borders, m_look.line, false, false);
    });
}

void GridPainter::DrawHeadCell(const CRect& cell, int headRow, int position) {
    const CInfoColFormat& format = *m_grid.data.columns.Shown(position);
    const CInfoHeadCell& head = *m_grid.data.HeadAt(headRow, position);
    const GridHit place{headRow, -1, position};
    const COLORREF fore = head.fore == CLR_NONE ? ESGDIGetColor(CellText) : head.fore;
    CFont* font = head.bold && m_fonts.bold ? m_fonts.bold : m_fonts.normal;
    if (font) m_dc.SelectObject(font);

    m_painter.Fill(cell, HeadBackOf(head));
    const bool sorts = format.sortable && !head.JoinsColumns(m_grid.data.columns.ColumnAt(position));
    if (int image = sorts ? format.sortState : head.image) m_painter.DrawImage(cell, image, m_grid.layout.metrics.bodyRowHeight);
    switch (head.kind) {
        case CellKind::PushButton:
            m_painter.DrawPushButton(cell, head.text, static_cast<UINT>(head.align), fore, m_touch.pressed == place);
            break;
        case CellKind::FlatButton:
            m_painter.DrawFlatButton(HeadButtonFace(cell), head.text, fore, HeadBackOf(head), m_touch.hovered == place,
                                     m_touch.pressed == place);
            break;
        case CellKind::CheckBox: m_painter.DrawCheckBox(cell, head.align, head.check, true); break;
        default: DrawHeadText(cell, head, fore);
    }
    if (m_fonts.normal) m_dc.SelectObject(m_fonts.normal);
}

void GridPainter::DrawHeadText(const CRect& cell, const CInfoHeadCell& head, COLORREF fore) {
    CRect area = TextArea(cell);
    const UINT align = static_cast<UINT>(head.align);
    if (!head.multiline) return m_painter.DrawText(head.text, area, align | DT_VCENTER | DT_SINGLELINE, fore);
    CRect measured = area;
    m_dc.DrawText(head.text, &measured, DT_CALCRECT);
    area.top += (area.Height() - measured.Height()) / 2;
    m_painter.DrawText(head.text, area, align | DT_WORDBREAK | DT_EXTERNALLEADING, fore);
}

void GridPainter::DrawOuterFrame(const CRect& window) {
    const CellBorders& sides = m_look.outerSides;
    const int right = window.right - 1, bottom = window.bottom - 1;
    if (sides.top) m_painter.DrawLine(window.left, window.top, right, window.top + 1, m_look.outerLine);
    if (sides.left) m_painter.DrawLine(window.left, window.top, window.left + 1, bottom, m_look.outerLine);
    if (sides.right) m_painter.DrawLine(right, window.top, right + 1, window.bottom, m_look.outerLine);
    if (sides.bottom) m_painter.DrawLine(window.left, bottom, window.right, bottom + 1, m_look.outerLine);
}

COLORREF GridPainter::HeadBackOf(const CInfoHeadCell& head) const {
    return head.back == CLR_NONE ? m_headBack : head.back;
}

COLORREF GridPainter::ForeOf(const CInfoBodyCol& cell) const {
    const int row = cell.Extras().colourRow;
    return row < 0 ? cell.fore : ESGDIGetColor(static_cast<short>(row));
}

COLORREF GridPainter::BackOf(int row, int position) const {
    const int column = m_grid.data.columns.ColumnAt(position);
    const bool inFocus = row == m_grid.focus.row && HasFocusRange(column);
    if (inFocus && m_look.drawsFocus) return m_look.focus;

    const COLORREF own = m_grid.data.rows.Find(row, column)->Extras().back;
    if (own != CLR_NONE) return own;
    const COLORREF ofColumn = m_grid.data.columns.Find(column)->back;
    return ofColumn != CLR_NONE && !inFocus ? ofColumn : m_bands[m_grid.data.bands.IsSecond(row)];
}

bool GridPainter::HasFocusRange(int column) const {
    if (m_look.focusRanges.empty()) return true;
    const int focus = m_grid.FocusColumn();
    return std::any_of(m_look.focusRanges.begin(), m_look.focusRanges.end(), [&](GridLook::Range range) {
        return range.from <= column && column <= range.to && range.from <= focus && focus <= range.to;
    });
}
