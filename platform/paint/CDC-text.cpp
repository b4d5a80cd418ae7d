/*
 * Measures text and draws it with the context's font, colours and background mode. DrawText has a
 * short way for one plain line and otherwise lets TextLayout break the text into lines, which are
 * then placed one by one. Both ways, and TextOut, draw through a TextPainter, which opens its
 * canvas once and adds the origin to each piece, so positions stay logical until then. Without a
 * state nothing is drawn, but GetTextExtent and GetTextMetrics still answer, for the system's
 * font.
 */
#include "platform/inside/paint/DrawingState.h"
#include "platform/inside/paint/TextLayout.h"
#include "platform/paint/CDC.h"
#include "platform/text/codepage.h"

namespace {

// Any of these needs TextLayout and rules out the short way in DrawText.
constexpr UINT layoutFlags = DT_WORDBREAK | DT_EXPANDTABS | DT_CALCRECT | DT_END_ELLIPSIS | DT_WORD_ELLIPSIS;

// DT_CENTER wins over DT_RIGHT. Between 0 and 100 a width of 40 starts at 30 when centred and at
// 60 on the right; a centred width of 140 starts at -20 and sticks out equally on both sides.
int Aligned(int left, int right, int width, UINT format) {
    if (format & DT_CENTER) return left + (right - left - width) / 2;
    return format & DT_RIGHT ? right - width : left;
}

// Top of a block of text; only a single line can stand in the middle or at the bottom.
int TopOf(const RECT& rect, int height, UINT format) {
    if (!(format & DT_SINGLELINE)) return rect.top;
    // DT_VCENTER wins over DT_BOTTOM: a height of 12 between 10 and 30 starts at 14.
    if (format & DT_VCENTER) return rect.top + (rect.bottom - rect.top - height) / 2;
    return format & DT_BOTTOM ? rect.bottom - height : rect.top;
}

// Where one DrawText puts its characters.
class TextPainter {
public:
    TextPainter(DrawingState& state, const RECT& area, UINT format)
        : m_state(state), m_face(state.Face()), m_canvas(Open(state, area, format)) {}

    // x and y are the top left corner of the text, whereas the face draws from the baseline, hence
    // the ascent added below. An opaque background has to be filled before the characters.
    void Draw(int x, int y, std::string_view text) const {
        if (!m_canvas) return;
        const QPoint place = QPoint(x, y) + m_state.Origin();
        if (m_state.now.backMode == OPAQUE)
            m_canvas->Fill(QRect(place, QSize(m_face.Width(text), m_face.Metrics().tmHeight)), PixelOf(m_state.now.backColour));
        m_face.Draw(*m_canvas, place + QPoint(0, m_face.Metrics().tmAscent), text, PixelOf(m_state.now.textColour));
    }

    void Underline(int x, int y, int width) const {
        // One row of pixels, just below the baseline.
        const QPoint place = QPoint(x, y + m_face.Metrics().tmAscent + 1) + m_state.Origin();
        if (m_canvas) m_canvas->Fill(QRect(place, QSize(width, 1)), PixelOf(m_state.now.textColour));
    }

private:
    static std::optional<Canvas> Open(DrawingState& state, const RECT& area, UINT format) {
        // The opened area limits the drawing: with DT_NOCLIP it is all that the context can draw
        // on, otherwise only the given rectangle.
        return state.Open(format & DT_NOCLIP ? state.Clip().boundingRect() : state.InPicture(area));
    }

    DrawingState& m_state;
    const FontFace& m_face;
    std::optional<Canvas> m_canvas;
};

}  // namespace

void CDC::TextOut(int x, int y, const CString& text) {
    if (!m_state) return;
    const CSize size = GetTextExtent(text);
    const int reach = size.cy;  // slanted characters lean out of their width
    // A text 50 wide and 16 high at x = 100 gets the area from 84 to 166.
    TextPainter(*m_state, {x - reach, y, x + size.cx + reach, y + size.cy}, 0).Draw(x, y, text.Text());
}

int CDC::DrawText(const CString& text, RECT* rect, UINT format) {
    if (!m_state) return 0;
    const FontFace& face = m_state->Face();
    // An ampersand marks a shortcut to underline, which takes a layout, unless DT_NOPREFIX makes
    // it an ordinary character.
    const bool plain = format & DT_SINGLELINE && !(format & layoutFlags) && (format & DT_NOPREFIX || text.Find('&') < 0);
    if (plain) {
        const int height = face.Metrics().tmHeight, y = TopOf(*rect, height, format);
        // Text on the left needs no width, so measuring is saved.
        const int width = format & (DT_CENTER | DT_RIGHT) ? face.Width(text.Text()) : 0;
        TextPainter(*m_state, *rect, format).Draw(Aligned(rect->left, rect->right, width, format), y, text.Text());
        return y - rect->top + height;
    }

    const TextLayout layout(face, text.Text(), rect->right - rect->left, format);
    const int lineHeight = layout.LineHeight(), height = lineHeight * static_cast<int>(layout.Lines().size());
    // Only the right and bottom sides change, and the return comes before a canvas is opened.
    if (format & DT_CALCRECT) {
        rect->right = rect->left + layout.Width();
        rect->bottom = rect->top + height;
        return height;
    }
    const TextPainter painter(*m_state, *rect, format);
    const int top = TopOf(*rect, height, format);
    int y = top;
    for (const TextLayout::Line& line : layout.Lines()) {
        const int x = Aligned(rect->left, rect->right, line.width, format);
        layout.EachPart(line.text, [&](int offset, std::string_view part) { painter.Draw(x + offset, y, part); });
        // The shortcut is a byte index into the line, negative if there is none. The underline
        // starts after the width of what precedes it and spans a whole character, which can take
        // several bytes.
        if (line.shortcut >= 0) {
            const std::string_view shown = line.text;
            const auto at = static_cast<std::size_t>(line.shortcut);
            painter.Underline(x + layout.Measure(shown.substr(0, at)), y,
                              face.Width(shown.substr(at, static_cast<std::size_t>(CharacterLength(shown, at)))));
        }
        y += lineHeight;
    }
    return top - rect->top + height;
}

CSize CDC::GetTextExtent(const CString& text) const {
    const FontFace& face = m_state ? m_state->Face() : FontFace::System();
    return {face.Width(text.Text()), face.Metrics().tmHeight};
}

TEXTMETRIC CDC::GetTextMetrics() const {
    return m_state ? m_state->Face().Metrics() : FontFace::System().Metrics();
}
