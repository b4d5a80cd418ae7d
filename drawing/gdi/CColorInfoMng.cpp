/*
 * Turns lines of text into rows of colours and answers a colour by theme and row. One parser reads
 * both the built-in text, in the constructor, and the file, in Read, so both number their rows
 * alike. A lookup tries the file's rows first, then the built-in ones, and otherwise gives 0.
 */
#include "drawing/gdi/CColorInfoMng.h"

#include "platform/system/dialogs.h"
#include "platform/system/paths.h"
#include "store/paths.h"
#include "usualcolours.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

CColorInfoMng::CColorInfoMng() {
    std::istringstream file(usualColours);
    m_usual = ReadRows(file);
}

void CColorInfoMng::Read() {
    CString path;
    ESPATHGetMakeSystemFilePath(path, "ColorInfo.txt");
    std::ifstream file(DiskPath(path.Text()));
    if (!file) {
        AfxMessageBox("Color 정보 화일을 열지 못했습니다.");
        return;
    }
    m_rows = ReadRows(file);
}

std::vector<CColorInfoMng::Row> CColorInfoMng::ReadRows(std::istream& file) {
    std::vector<Row> rows;
    for (std::string line; std::getline(file, line);) {
        // getline takes off only the line feed, so lines that end in CR LF still carry the CR.
        if (line.ends_with('\r')) line.pop_back();
        // Skipped lines take no number: a comment between two rows doesn't shift the second.
        if (line.size() > 1 && line[0] != '#') rows.push_back(ReadRow(line));
    }
    return rows;
}

// "(red, green, blue)" for each theme; whatever stands between is for people.
CColorInfoMng::Row CColorInfoMng::ReadRow(const std::string& line) {
    Row row{};
    std::size_t end = 0;
    for (int theme = 0; theme < fileThemes; ++theme) {
        const std::size_t start = line.find('(', end);
        end = line.find(')', start);
        // The row starts out zeroed, so themes without a group of their own stay 0.
        if (start == std::string::npos || end == std::string::npos) break;
        std::array<int, 3> parts{};
        std::size_t before = start;
        for (int& part : parts) {
            part = std::atoi(line.c_str() + before + 1);
            before = line.find(',', before + 1);
            // The next comma lies beyond the bracket, so the group is over: "(10, 20)" gives 10,
            // 20 and 0.
            if (before > end) break;
        }
        row[theme] = RGB(parts[0], parts[1], parts[2]);
    }
    return row;
}

COLORREF CColorInfoMng::Colour(int theme, int row) const {
    if (row < 0 || theme < 0 || theme > customTheme) return 0;
    if (HasRow(row)) return m_rows[row][theme];
    // Built-in rows answer with their first colour whatever the theme.
    return row < static_cast<int>(m_usual.size()) ? m_usual[row][0] : 0;
}

int CColorInfoMng::SetTheme(int theme) {
    return m_theme = theme >= 0 && theme <= customTheme ? theme : 0;
}

int CColorInfoMng::SetCustomColour(int row, COLORREF colour) {
    if (m_theme != customTheme || !HasRow(row)) return FALSE;
    // Kept in the file's rows only: a Read that succeeds replaces them and sets this colour back
    // to 0.
    m_rows[row][customTheme] = colour;
    return TRUE;
}
