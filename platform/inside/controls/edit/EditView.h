#pragma once

#include "platform/controls/standard.h"
#include "platform/inside/controls/edit/EditLayout.h"
#include "platform/inside/controls/edit/EditText.h"
#include "platform/inside/window/composition.h"
#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"

#include <optional>

// How an edit field shows its text: lines, scrolling, selection, caret and a running composition.
class EditView {
public:
    explicit EditView(const EditText& text) : m_text(text) {}
    void Attach(CWnd& window);

    // The lines of the text itself, whatever is being composed.
    const EditLayout& Lines();
    void Forget();  // text or font have changed
    int LineOfCaret();
    int PositionAt(CPoint point);  // also tells on which of two lines the caret stands at a wrap
    int PositionInLine(int line, int x);
    CRect CaretRect();
    void StandAtLineEnd(bool atLineEnd) { m_isAtLineEnd = atLineEnd; }

    CRect Frame() const;  // the formatting rectangle
    void SetFrame(std::optional<CRect> frame);
    bool HasRoomFor(const std::string& text);  // where the style lets nothing scroll

    int FirstLine() const { return m_firstLine; }
    int VisibleLines();
    bool ScrollToLine(int line);  // false: it is there already
    void ScrollToCaret();
    void UpdateScrollBar();

    void Compose(const Composition& composition);
    bool IsComposing() const { return !m_composition.text.empty(); }

    void ShowCaret(bool show);
    void BlinkCaret();
    void RestartBlink() { m_isCaretLit = m_hasCaret; }

    void SetPasswordCharacter(char character);  // none: the text is shown
    void Redraw() { m_window->Invalidate(FALSE); }

    void Paint(CDC& dc);

private:
    struct Shown {  // the lines with what is being composed among them
        const EditLayout& lines;
        TextRange marked;  // selected or composed
        int caret;
    };
    Shown WhatIsShown();
    int LineOf(const Shown& shown) const;

    bool Is(DWORD style) const { return (m_window->GetStyle() & style) != 0; }
    EditLayout LayOut(const std::string& text);
    std::string Visible(std::string_view part) const;
    int WidthOf(std::string_view part);
    int LineHeight();
    CFont* SelectFont(CDC& dc) const;
    int LeftOf(const EditLayout& lines, int line);
    int TopOfText();
    CRect CaretRect(const Shown& shown);
    void PaintLine(CDC& dc, const Shown& shown, int line);

    const EditText& m_text;
    CWnd* m_window = nullptr;
    std::optional<EditLayout> m_lines;
    std::optional<EditLayout> m_composed;
    Composition m_composition;
    std::optional<CClientDC> m_measuring;
    std::optional<CRect> m_frame;
    int m_firstLine = 0;
    int m_scrolled = 0;  // pixels to the left
    bool m_isAtLineEnd = false;
    bool m_hasCaret = false;
    bool m_isCaretLit = false;
    char m_passwordCharacter = '*';
    DWORD m_style = 0;  // as it was when the lines were laid out
};
