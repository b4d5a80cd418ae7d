#include "grid/painting/lines.h"

#include "platform/text/codepage.h"

#include <algorithm>

std::vector<std::string> LinesOf(const std::string& text, bool trimmed) {
    std::vector<std::string> lines;
    for (std::size_t begin = 0; begin <= text.size();) {
        const std::size_t end = std::min(text.find('\n', begin), text.size());
        const std::string line = text.substr(begin, end - begin);
        if (trimmed ? line.find_first_not_of(" \t\r\n") != std::string::npos : !line.empty()) lines.push_back(std::move(line));
        begin = end + 1;
    }
    return lines;
}

int ShownLines(int lines, int textHeight, int cellHeight) {
    const int shown = textHeight > 0 ? cellHeight / textHeight + 1 : lines;
    return std::min(lines, shown);
}

std::string Wrapped(const CDC& dc, const std::string& text, int width) {
    if (text.find('\n') != std::string::npos || dc.GetTextExtent(text).cx <= width) return text;
    std::size_t fits = 0, tooMuch = text.size();
    while (fits + 1 < tooMuch) {
        const std::size_t middle = (fits + tooMuch) / 2;
        (dc.GetTextExtent(text.substr(0, middle)).cx <= width ? fits : tooMuch) = middle;
    }
    std::size_t first = WholeCharacters(text, fits).size();
    if (first == 0) first = static_cast<std::size_t>(CharacterLength(text, 0));
    const std::size_t second = std::min(text.find_first_not_of(' ', first), text.size());
    return text.substr(0, first) + "\n" + text.substr(second);
}
