#pragma once

#include "platform/types.h"

#include <array>
#include <iosfwd>
#include <string>
#include <vector>

// The colours of the system: numbered rows with a colour for each theme. Rows that the file lacks have their usual colours.
class CColorInfoMng {
public:
    static constexpr int fileThemes = 6, customTheme = 6;
    using Row = std::array<COLORREF, fileThemes + 1>;

    CColorInfoMng();
    void Read();  // System/ColorInfo.txt; what was there stays when it can't be read

    int Count() const { return static_cast<int>(m_rows.size()); }
    COLORREF Colour(int theme, int row) const;
    COLORREF Colour(int row) const { return Colour(m_theme, row); }
    int Theme() const { return m_theme; }
    int SetTheme(int theme);
    int SetCustomColour(int row, COLORREF colour);

private:
    static std::vector<Row> ReadRows(std::istream& file);
    static Row ReadRow(const std::string& line);
    bool HasRow(int row) const { return row >= 0 && row < Count(); }

    std::vector<Row> m_rows, m_usual;
    int m_theme = 0;
};
