#pragma once

#include "platform/inside/paint/FontFace.h"

#include <string>
#include <string_view>
#include <vector>

// Lines of a text as DrawText's flags want them (private to the layer).
class TextLayout {
public:
    // Lines are broken at blanks to fit the width; a longer word is broken inside.
    TextLayout(const FontFace& face, std::string_view text, int width, UINT format);

    struct Line {
        std::string text;
        int width = 0;
        int shortcut = -1;  // byte position of the underlined character
    };
    const std::vector<Line>& Lines() const { return m_lines; }
    int Width() const;
    int LineHeight() const;

    // Widths with tab stops; Place(x, part) for each part of a line between tabs.
    template <class Place>
    int EachPart(std::string_view line, Place place) const;
    int Measure(std::string_view line) const;

private:
    void Add(std::string_view line, int shortcut);
    void Wrap(std::string_view line, int shortcut, int width);
    void Shorten(Line& line, int width) const;

    const FontFace& m_face;
    UINT m_format;
    std::vector<Line> m_lines;
};

template <class Place>
int TextLayout::EachPart(std::string_view line, Place place) const {
    const int stop = 8 * m_face.Metrics().tmAveCharWidth;
    int x = 0;
    for (std::size_t start = 0;;) {
        const std::size_t tab = m_format & DT_EXPANDTABS ? line.find('\t', start) : std::string_view::npos;
        const std::string_view part = line.substr(start, tab == std::string_view::npos ? tab : tab - start);
        place(x, part);
        x += m_face.Width(part);
        if (tab == std::string_view::npos) return x;
        x = (x / stop + 1) * stop;
        start = tab + 1;
    }
}
