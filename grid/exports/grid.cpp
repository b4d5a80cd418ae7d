/*
 * Holds the text and cell helpers shared by the export calls. Views from FirstBytes and the
 * trimming helpers point into the caller's text, so they last no longer than it does; the other
 * text helpers return copies.
 */
#include "grid/exports/grid.h"

#include "common/formatting.h"
#include "platform/text/codepage.h"

#include <cstring>

std::string_view FirstBytes(const char* text, int length) {
    if (!text) return {};
    // strnlen keeps the view from running past a closing zero that comes before the length.
    return length < 0 ? std::string_view(text) : std::string_view(text, strnlen(text, static_cast<std::size_t>(length)));
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blanks);
    // For "  ab " first is 2 and the last is 3, which gives 2 bytes, "ab".
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string_view TrimmedWhenOn(const CGridworkCtrl& grid, const char* text, int length) {
    const std::string_view value = FirstBytes(text, length);
    return grid.trimsTexts ? Trimmed(value) : value;
}

std::string TipText(const char* text, std::size_t longest) {
    const std::string_view whole = WholeCharacters(FirstBytes(text, -1), longest);
    // With nothing but blanks the search gives npos, and adding 1 wraps to 0, which leaves an
    // empty text.
    return std::string(whole.substr(0, whole.find_last_not_of(' ') + 1));
}

std::string WithThousands(std::string_view number) {
    CString text(number);
    FormatNumberText(text, 0);
    return text.Text();
}

int SetCell(CGridworkCtrl& grid, int row, int col, std::string_view text, COLORREF fore, short check) {
    if (!grid.data.rows.Find(row, col)) return 0;
    grid.SetCellText(row, col, text, fore, check);
    return 1;
}

int SetAndRedrawCell(CGridworkCtrl& grid, int row, int col, std::string_view text, COLORREF fore) {
    if (!grid.data.rows.Find(row, col)) return 0;
    // The repaint depends on what SetCellText reports, but the result is 1 for a found cell either
    // way.
    if (grid.SetCellText(row, col, text, fore)) grid.RedrawCell({-1, row, grid.data.columns.PositionOf(col)});
    return 1;
}

std::string Masked(const CGridworkCtrl& grid, int col, std::string_view text) {
    const CInfoColFormat* format = grid.data.columns.Find(col);
    // A missing column or one without a mask passes the text through unchanged.
    if (!format || !format->edit.IsMasked()) return std::string(text);
    return format->edit.mask.Apply(CString(text)).Text();
}
