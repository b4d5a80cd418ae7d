/*
 * Cuts a text into the lines in which it is shown and turns byte positions into pixels across a
 * line and back. The constructor finds the line ends and hands each paragraph to AddParagraph,
 * which wraps it with the help of Fitting and BreakNear. The lines are then fixed, so a changed
 * text or width needs a new layout. Widths are not stored but asked of the measure each time.
 */
#include "platform/inside/controls/edit/EditLayout.h"

#include "platform/text/codepage.h"

#include <algorithm>
#include <cctype>

EditLayout::EditLayout(std::string text, Measure measure, bool multiLine, int wrapWidth)
    : m_text(std::move(text)), m_measure(std::move(measure)) {
    const int length = static_cast<int>(m_text.size());
    if (!multiLine) {
        m_lines.push_back({0, length, length});
        return;
    }
    // An empty text, or one that ends with a line end, still gets a last, empty line: "a\r\n"
    // gives {0, 1, 3} and {3, 3, 3}. There is thus at least one line.
    for (int start = 0;;) {
        const std::size_t found = m_text.find_first_of("\r\n", static_cast<std::size_t>(start));
        if (found == std::string::npos) {
            AddParagraph(start, length, length, wrapWidth);
            return;
        }
        const int end = static_cast<int>(found);
        const int next = end + (m_text.compare(found, 2, "\r\n") == 0 ? 2 : 1);
        AddParagraph(start, end, next, wrapWidth);
        start = next;
    }
}

std::string_view EditLayout::Part(int start, int end) const {
    return std::string_view(m_text).substr(static_cast<std::size_t>(start), static_cast<std::size_t>(end - start));
}

int EditLayout::After(int position) const {
    return position + CharacterLength(m_text, static_cast<std::size_t>(position));
}

int EditLayout::LineOf(int position) const {
    const auto after = std::upper_bound(m_lines.begin(), m_lines.end(), position,
                                        [](int wanted, const Line& line) { return wanted < line.start; });
    return std::max(0, static_cast<int>(after - m_lines.begin()) - 1);
}

int EditLayout::XOf(int line, int position) const {
    const int start = At(line).start;
    return position <= start ? 0 : m_measure(Part(start, std::min(position, At(line).end)));
}

int EditLayout::PositionAt(int line, int x) const {
    const auto [start, end, next] = At(line);
    if (x <= 0) return start;
    const int before = Fitting(start, end, x);
    if (before >= end) return end;
    const int after = After(before);
    // In the middle the later border wins: between borders at 10 and 18, x = 14 is 4 from both and
    // gives the one at 18.
    return XOf(line, after) - x <= x - XOf(line, before) ? after : before;
}

void EditLayout::AddParagraph(int start, int end, int next, int wrapWidth) {
    while (wrapWidth != noWrap) {
        const int fitting = Fitting(start, end, wrapWidth);
        if (fitting == end) break;
        const int stop = BreakNear(start, fitting, end);
        if (stop == end) break;
        // end equals next on a wrapped line, which is how IsWrapped tells it from one with a line
        // end.
        m_lines.push_back({start, stop, stop});
        start = stop;
    }
    m_lines.push_back({start, end, next});
}

// Where the characters from start on stop to fit, found without measuring the whole of a long text.
int EditLayout::Fitting(int start, int end, int width) const {
    // Steps of 32, 64, 128 bytes and so on find a part that is too wide; halving then closes in
    // between fits, which does fit, and tooFar, which doesn't. The result is start when not even
    // one character fits.
    int step = 32, fits = start, tooFar = end;
    while (fits < end) {
        int probe = std::min(end, fits + step);
        if (SplitsCharacter(m_text, static_cast<std::size_t>(probe))) ++probe;
        if (m_measure(Part(start, probe)) > width) {
            tooFar = probe;
            break;
        }
        fits = probe;
        step *= 2;
    }
    while (fits < end && After(fits) < tooFar) {
        int middle = (fits + tooFar) / 2;
        if (SplitsCharacter(m_text, static_cast<std::size_t>(middle))) --middle;
        // Without this, middle could stay at fits and the loop would not end.
        if (middle <= fits) middle = After(fits);
        (m_measure(Part(start, middle)) > width ? tooFar : fits) = middle;
    }
    return fits;
}

// Blanks stay on the line that they end; a word longer than the line is cut, after one character at least.
int EditLayout::BreakNear(int start, int fitting, int end) const {
    int stop = fitting;
    while (stop < end && m_text[stop] == ' ') ++stop;
    if (stop == end || (stop > start && MayBreak(stop))) return stop;
    for (stop = fitting; stop > start; --stop)
        if (!SplitsCharacter(m_text, static_cast<std::size_t>(stop)) && MayBreak(stop)) return stop;
    // Going on by at least one character keeps AddParagraph's loop from standing still.
    return std::max(fitting, After(start));
}

// After a blank, and around Korean characters, but not before a mark that ends something.
bool EditLayout::MayBreak(int position) const {
    const char before = m_text[static_cast<std::size_t>(position) - 1];
    const char after = m_text[position];
    if (before == ' ' || CharacterLength(m_text, static_cast<std::size_t>(position)) == 2) return true;
    const bool followsKorean = position >= 2 && SplitsCharacter(m_text, static_cast<std::size_t>(position) - 1);
    return followsKorean && (std::isalnum(static_cast<unsigned char>(after)) || after == '(');
}
