#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Where the characters of a text stand: its lines as shown, and the places in them. Positions count bytes.
class EditLayout {
public:
    using Measure = std::function<int(std::string_view)>;  // how wide a part of a line is when it is drawn
    struct Line {
        int start;
        int end;   // without the line end
        int next;  // where the next line starts
    };

    static constexpr int noWrap = 0;
    // multiLine: line ends start new lines; wrapWidth: so do words that would pass it.
    EditLayout(std::string text, Measure measure, bool multiLine, int wrapWidth);

    int Count() const { return static_cast<int>(m_lines.size()); }
    const Line& At(int line) const { return m_lines[line]; }
    std::string_view Part(int start, int end) const;
    std::string_view TextOf(int line) const { return Part(At(line).start, At(line).end); }
    // At a place where a line was wrapped, that is the next line's start.
    int LineOf(int position) const;
    bool IsWrapped(int line) const { return line + 1 < Count() && At(line).end == At(line).next; }

    int XOf(int line, int position) const;
    int WidthOf(int line) const { return XOf(line, At(line).end); }
    int PositionAt(int line, int x) const;  // the character border nearest to it

private:
    int After(int position) const;
    void AddParagraph(int start, int end, int next, int wrapWidth);
    int Fitting(int start, int end, int width) const;
    int BreakNear(int start, int fitting, int end) const;
    bool MayBreak(int position) const;

    std::string m_text;
    Measure m_measure;
    std::vector<Line> m_lines;
};
