/*
 * Draws an edit field and answers where things stand in it. WhatIsShown is the base for painting,
 * the caret and scrolling to it: it gives the layout of the text itself or, during a composition,
 * of a copy with the composed text in place of the selection. Both layouts are made when first
 * needed and kept until Forget, which must follow a change of text or font, or positions would be
 * taken from old lines. Attach has to come first, since style, font and size are asked of the
 * window.
 */
#include "platform/inside/controls/edit/EditView.h"

#include "platform/inside/window/notify.h"
#include "platform/text/codepage.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int borderGap = 3;     // between a border and the text
constexpr int lineEndWidth = 4;  // a selected line end shows as much
constexpr int tabBlanks = 4;

}  // namespace

void EditView::Attach(CWnd& window) {
    m_window = &window;
    const DWORD style = window.GetStyle() & (ES_MULTILINE | ES_AUTOHSCROLL | ES_PASSWORD);
    if (std::exchange(m_style, style) != style) Forget();
}

const EditLayout& EditView::Lines() {
    if (!m_lines) m_lines = LayOut(m_text.Text());
    return *m_lines;
}

void EditView::Forget() {
    m_lines.reset();
    m_composed.reset();
}

EditLayout EditView::LayOut(const std::string& text) {
    const bool wraps = Is(ES_MULTILINE) && !Is(ES_AUTOHSCROLL);
    // 0 would mean noWrap, so even a frame without width wraps, at 1 pixel. One pixel of the width
    // is left for the caret after the last character.
    const int width = wraps ? std::max(1, Frame().Width() - 1) : EditLayout::noWrap;
    // The layout calls back into this view, which must therefore stay in place as long as the
    // layout lives.
    return EditLayout(
        text, [this](std::string_view part) { return WidthOf(part); }, Is(ES_MULTILINE), width);
}

// Both measuring and drawing go through here, so that what is measured is what is drawn. A
// password shows one sign per character, not per byte, and a tab is four blanks wherever it
// stands.
std::string EditView::Visible(std::string_view part) const {
    std::string visible;
    for (std::size_t at = 0; at < part.size();) {
        const int length = CharacterLength(part, at);
        if (Is(ES_PASSWORD))
            visible += m_passwordCharacter == passwordDot ? "\xA1\xDC" : std::string(1, m_passwordCharacter);
        else if (part[at] == '\t')
            visible.append(tabBlanks, ' ');
        else if (static_cast<unsigned char>(part[at]) < ' ')
            visible += ' ';
        else
            visible.append(part, at, static_cast<std::size_t>(length));
        at += static_cast<std::size_t>(length);
    }
    return visible;
}

CFont* EditView::SelectFont(CDC& dc) const {
    CFont* font = m_window->GetFont();
    return font ? dc.SelectObject(font) : nullptr;
}

int EditView::WidthOf(std::string_view part) {
    if (!m_measuring) m_measuring.emplace(nullptr);
    CFont* before = SelectFont(*m_measuring);
    const int width = m_measuring->GetTextExtent(Visible(part)).cx;
    // GDI can't delete a font that is still selected, and this DC is kept; hence the old one goes
    // back.
    if (before) m_measuring->SelectObject(before);
    return width;
}

int EditView::LineHeight() {
    if (!m_measuring) m_measuring.emplace(nullptr);
    CFont* before = SelectFont(*m_measuring);
    const int height = m_measuring->GetTextMetrics().tmHeight;
    if (before) m_measuring->SelectObject(before);
    return std::max(1, height);
}

CRect EditView::Frame() const {
    if (m_frame) return *m_frame;
    CRect frame = m_window->GetClientRect();
    const bool hasBorder = Is(WS_BORDER) || (m_window->GetExStyle() & (WS_EX_CLIENTEDGE | WS_EX_STATICEDGE));
    if (hasBorder) frame.DeflateRect(borderGap, Is(ES_MULTILINE) ? 1 : 0);
    return frame;
}

void EditView::SetFrame(std::optional<CRect> frame) {
    m_frame = frame;
    Forget();
    ScrollToCaret();
}

bool EditView::HasRoomFor(const std::string& text) {
    if (!Is(ES_MULTILINE)) return Is(ES_AUTOHSCROLL) || WidthOf(text) < Frame().Width();
    // A text that already has more lines than are visible may still be changed as long as it gets
    // no more: with 3 visible and 5 present, 5 pass and 6 don't.
    return Is(ES_AUTOVSCROLL) || LayOut(text).Count() <= std::max(VisibleLines(), Lines().Count());
}

int EditView::VisibleLines() {
    return std::max(1, Frame().Height() / LineHeight());
}

bool EditView::ScrollToLine(int line) {
    line = std::clamp(line, 0, std::max(0, Lines().Count() - VisibleLines()));
    if (line == m_firstLine) return false;
    m_firstLine = line;
    UpdateScrollBar();
    Redraw();
    return true;
}

void EditView::ScrollToCaret() {
    const Shown shown = WhatIsShown();
    const int line = LineOf(shown), visible = VisibleLines();
    const int last = std::max(0, shown.lines.Count() - visible);
    m_firstLine = std::clamp(m_firstLine, std::min(last, std::max(0, line - visible + 1)), std::min(last, line));

    const int width = std::max(1, Frame().Width());
    const int x = shown.lines.XOf(line, shown.caret);
    // To the left it jumps a quarter of the width further, so that some text before the caret
    // shows; to the right just until the caret is on the last pixel: width 100 and x = 130 give
    // 31.
    if (x < m_scrolled) m_scrolled = x - width / 4;
    if (x >= m_scrolled + width) m_scrolled = x - width + 1;
    m_scrolled = std::clamp(m_scrolled, 0, std::max(0, shown.lines.WidthOf(line) - width + 1));
    UpdateScrollBar();
    Redraw();
}

void EditView::UpdateScrollBar() {
    if (!Is(ES_MULTILINE) || !Is(WS_VSCROLL)) return;
    // Windows lets the thumb go to nMax - nPage + 1, the same last position that ScrollToLine
    // allows: 10 lines and 4 visible give 9 - 4 + 1 = 6.
    m_window->SetScrollInfo(SB_VERT, {.fMask = SIF_RANGE | SIF_PAGE | SIF_POS | SIF_DISABLENOSCROLL,
                                      .nMin = 0,
                                      .nMax = Lines().Count() - 1,
                                      .nPage = static_cast<UINT>(VisibleLines()),
                                      .nPos = m_firstLine});
}

void EditView::Compose(const Composition& composition) {
    m_composition = composition;
    m_composed.reset();
    ScrollToCaret();
}

void EditView::ShowCaret(bool show) {
    m_hasCaret = m_isCaretLit = show;
    Redraw();
}

void EditView::BlinkCaret() {
    m_isCaretLit = m_hasCaret && !m_isCaretLit;
    const CRect caret = CaretRect();
    m_window->InvalidateRect(&caret, FALSE);
}

void EditView::SetPasswordCharacter(char character) {
    if (character) m_passwordCharacter = character;
    m_window->ModifyStyle(character ? 0 : ES_PASSWORD, character ? ES_PASSWORD : 0);
    Attach(*m_window);
    Redraw();
}

// The result refers to the kept layouts, so it must not be used after Forget or Compose.
EditView::Shown EditView::WhatIsShown() {
    const TextRange selection = m_text.Selection();
    if (!IsComposing()) return {Lines(), selection, m_text.Caret()};
    const int length = static_cast<int>(m_composition.text.size());
    if (!m_composed) {
        std::string text = m_text.Text();
        text.replace(static_cast<std::size_t>(selection.start), static_cast<std::size_t>(selection.Length()), m_composition.text);
        m_composed = LayOut(text);
    }
    return {*m_composed, {selection.start, selection.start + length}, selection.start + std::clamp(m_composition.caret, 0, length)};
}

int EditView::LineOf(const Shown& shown) const {
    const int line = shown.lines.LineOf(shown.caret);
    // At a wrap one position is both the end of a line and the start of the next; the layout names
    // the next, and m_isAtLineEnd picks the one before.
    const bool isBefore = m_isAtLineEnd && line > 0 && shown.lines.At(line).start == shown.caret && shown.lines.IsWrapped(line - 1);
    return isBefore ? line - 1 : line;
}

int EditView::LineOfCaret() {
    return LineOf({Lines(), m_text.Selection(), m_text.Caret()});
}

int EditView::LeftOf(const EditLayout& lines, int line) {
    const CRect frame = Frame();
    const int room = frame.Width() - 1 - lines.WidthOf(line);
    // Centred and right-aligned lines that fit ignore the scrolling: 40 pixels of room put them 20
    // or 40 from the left.
    if (room <= 0 || !Is(ES_CENTER | ES_RIGHT)) return frame.left - m_scrolled;
    return frame.left + (Is(ES_CENTER) ? room / 2 : room);
}

int EditView::PositionInLine(int line, int x) {
    const int position = Lines().PositionAt(line, x - LeftOf(Lines(), line));
    m_isAtLineEnd = position == Lines().At(line).end;
    return position;
}

int EditView::PositionAt(CPoint point) {
    const int below = point.y - TopOfText();
    const int rows = below >= 0 ? below / LineHeight() : (below + 1) / LineHeight() - 1;
    return PositionInLine(std::clamp(m_firstLine + rows, 0, Lines().Count() - 1), point.x);
}

int EditView::TopOfText() {
    const CRect frame = Frame();
    const bool isCentred = !Is(ES_MULTILINE) && !m_frame && Is(WS_BORDER);
    return isCentred ? frame.top + std::max(0, (frame.Height() - LineHeight()) / 2) : frame.top;
}

CRect EditView::CaretRect(const Shown& shown) {
    const CRect frame = Frame();
    const int line = LineOf(shown);
    // Blanks that end a wrapped line can run past the frame; the caret then stays at its edge.
    const int x = std::min(LeftOf(shown.lines, line) + shown.lines.XOf(line, shown.caret), frame.right - 1);
    const int top = TopOfText() + (line - m_firstLine) * LineHeight();
    return {x, top, x + 1, top + LineHeight()};
}

CRect EditView::CaretRect() {
    return CaretRect(WhatIsShown());
}

void EditView::Paint(CDC& dc) {
    const bool isPlain = m_window->IsWindowEnabled() && !Is(ES_READONLY);
    const int saved = dc.SaveDC();
    SelectFont(dc);
    dc.FillRect(m_window->GetClientRect(), AskColours(*m_window, dc, isPlain ? WM_CTLCOLOREDIT : WM_CTLCOLORSTATIC));
    // After AskColours, so that grey holds whatever colour was set there.
    if (!m_window->IsWindowEnabled()) dc.SetTextColor(GetSysColor(COLOR_GRAYTEXT));
    dc.SetBkMode(TRANSPARENT);
    dc.IntersectClipRect(Frame());

    const Shown shown = WhatIsShown();
    // One more line than fits, as the last may show in part.
    const int last = std::min(shown.lines.Count(), m_firstLine + VisibleLines() + 1);
    for (int line = m_firstLine; line < last; ++line) PaintLine(dc, shown, line);
    if (m_isCaretLit) dc.FillSolidRect(CaretRect(shown), dc.GetTextColor());
    dc.RestoreDC(saved);
}

void EditView::PaintLine(CDC& dc, const Shown& shown, int line) {
    const auto [start, end, next] = shown.lines.At(line);
    const int left = LeftOf(shown.lines, line), top = TopOfText() + (line - m_firstLine) * LineHeight();
    const auto draw = [&](int from, int to) {
        if (from < to) dc.TextOut(left + shown.lines.XOf(line, from), top, Visible(shown.lines.Part(from, to)));
    };
    const bool isSelectionShown = CWnd::GetFocus() == m_window || Is(ES_NOHIDESEL);
    const TextRange marked{std::clamp(shown.marked.start, start, end), std::clamp(shown.marked.end, start, end)};
    // Only a real line end is marked; on a wrapped line next equals end. It gives a selected empty
    // line something to show.
    const bool hasMarkedEnd = shown.marked.start <= end && shown.marked.end > end && next > end;
    if ((marked.IsEmpty() && !hasMarkedEnd) || (!IsComposing() && !isSelectionShown)) return draw(start, end);

    draw(start, marked.start);
    draw(marked.end, end);
    CRect area(left + shown.lines.XOf(line, marked.start), top, left + shown.lines.XOf(line, marked.end), top + LineHeight());
    if (IsComposing()) {
        draw(marked.start, marked.end);
        dc.FillSolidRect({area.left, area.bottom - 1, area.right, area.bottom}, dc.GetTextColor());
        return;
    }
    if (hasMarkedEnd) area.right += lineEndWidth;
    dc.FillSolidRect(area, GetSysColor(COLOR_HIGHLIGHT));
    const COLORREF colour = dc.SetTextColor(GetSysColor(COLOR_HIGHLIGHTTEXT));
    draw(marked.start, marked.end);
    dc.SetTextColor(colour);
}
