/*
 * Cuts a text into measured lines, all within the constructor. It splits at line ends, takes out
 * shortcut marks, wraps or adds each piece, and last shortens what is too wide. Widths come from
 * EachPart, so tab stops count in wrapping as they do for a caller that places the parts. The face
 * is held by reference and must outlive the layout.
 */
#include "platform/inside/paint/TextLayout.h"

#include "platform/text/codepage.h"

#include <algorithm>

namespace {

// Takes out the '&' before a shortcut letter ("&&" is a '&' to show) and tells where that letter is.
int TakeShortcut(std::string& line) {
    // "&File" becomes "File" with 0; "A&&B" becomes "A&B" with -1, as the loop steps over the '&'
    // that stays. With several marks the last one counts.
    int shortcut = -1;
    for (std::size_t at = 0; at < line.size(); at += static_cast<std::size_t>(CharacterLength(line, at))) {
        if (line[at] != '&') continue;
        line.erase(at, 1);
        if (at < line.size() && line[at] != '&') shortcut = static_cast<int>(at);
        // A mark at the very end leaves no character whose length could be asked.
        if (at == line.size()) break;
    }
    return shortcut;
}

}  // namespace

TextLayout::TextLayout(const FontFace& face, std::string_view text, int width, UINT format) : m_face(face), m_format(format) {
    const auto take = [&](std::string_view part) {
        std::string line(part);
        const int shortcut = format & DT_NOPREFIX ? -1 : TakeShortcut(line);
        if (format & DT_WORDBREAK && !(format & DT_SINGLELINE) && width > 0)
            Wrap(line, shortcut, width);
        else
            Add(line, shortcut);
    };
    // A single line keeps its line ends as characters, and an empty text still makes one line.
    if (format & DT_SINGLELINE) {
        take(text);
    } else {
        // "a\n\nb" makes three lines, but "a\n" only one: a line end at the close opens no further
        // line. An empty text makes none.
        while (!text.empty()) {
            const std::size_t end = text.find_first_of("\r\n");
            take(text.substr(0, end));
            if (end == std::string_view::npos) break;
            text.remove_prefix(end + (text.substr(end, 2) == "\r\n" ? 2 : 1));
        }
    }
    // When only the size is asked for, the lines keep their full widths.
    if (format & (DT_END_ELLIPSIS | DT_WORD_ELLIPSIS) && !(format & DT_CALCRECT))
        for (Line& line : m_lines) Shorten(line, width);
}

int TextLayout::Width() const {
    int width = 0;
    for (const Line& line : m_lines) width = std::max(width, line.width);
    return width;
}

int TextLayout::LineHeight() const {
    const TEXTMETRIC& metrics = m_face.Metrics();
    return metrics.tmHeight + (m_format & DT_EXTERNALLEADING ? metrics.tmExternalLeading : 0);
}

int TextLayout::Measure(std::string_view line) const {
    return EachPart(line, [](int, std::string_view) {});
}

void TextLayout::Add(std::string_view line, int shortcut) {
    const bool holdsShortcut = shortcut >= 0 && static_cast<std::size_t>(shortcut) < line.size();
    m_lines.push_back({std::string(line), Measure(line), holdsShortcut ? shortcut : -1});
}

// With 6 pixels a character and a width of 30, "aaa bbb" fits up to "aaa b". The last blank in
// that puts the break at 4, so "aaa" is added and "bbb" goes round again.
void TextLayout::Wrap(std::string_view line, int shortcut, int width) {
    while (Measure(line) > width) {
        std::size_t fitting = 0, breakAt = 0;
        for (std::size_t next = 0; next < line.size();) {
            next += static_cast<std::size_t>(CharacterLength(line, next));
            if (Measure(line.substr(0, next)) > width) break;
            fitting = next;
        }
        // At least one character is taken, however narrow the width, or the loop would never end.
        fitting = std::max(fitting, static_cast<std::size_t>(CharacterLength(line, 0)));
        if (fitting < line.size() && line[fitting] == ' ')
            breakAt = fitting;
        else
            breakAt = line.substr(0, fitting).find_last_of(" \t") + 1;  // 0 when there is none
        if (breakAt == 0) breakAt = fitting;
        std::string_view head = line.substr(0, breakAt);
        while (head.ends_with(' ')) head.remove_suffix(1);
        // Add drops a shortcut that lies beyond the head; it is still counted for the rest below.
        Add(head, shortcut);
        while (breakAt < line.size() && line[breakAt] == ' ') ++breakAt;
        line.remove_prefix(breakAt);
        // Counted anew from the rest's start: 5 with a break at 4 becomes 1.
        shortcut = shortcut >= static_cast<int>(breakAt) ? shortcut - static_cast<int>(breakAt) : -1;
        if (line.empty()) return;
    }
    Add(line, shortcut);
}

// If even the dots are too wide, Fitting gets a negative width and the dots stand alone.
void TextLayout::Shorten(Line& line, int width) const {
    if (line.width <= width) return;
    constexpr std::string_view dots = "...";
    const std::size_t fitting = m_face.Fitting(line.text, width - m_face.Width(dots));
    line.text = line.text.substr(0, fitting).append(dots);
    line.width = Measure(line.text);
    if (line.shortcut >= static_cast<int>(fitting)) line.shortcut = -1;
}
