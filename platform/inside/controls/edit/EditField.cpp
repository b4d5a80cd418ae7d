/*
 * Carries out edits on the text and keeps the view and the owner in step. Typing and pasting go
 * through Type and Replace, which fit the text to the style and the room; erasing, undo and redo
 * change the text directly. They all end in Change, which refreshes the view and then notifies the
 * owner. An owner may destroy the window while being told, so the handle is checked before more is
 * sent.
 */
#include "platform/inside/controls/edit/EditField.h"

#include "platform/controls/standard.h"
#include "platform/inside/window/notify.h"
#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"

void EditField::Attach(CWnd& window) {
    m_window = &window;
    m_view.Attach(window);
}

void EditField::SetText(const char* text) {
    m_text.SetText(text ? text : "");
    m_view.Forget();
    m_view.ScrollToCaret();
    if (!Is(ES_MULTILINE)) TellChange();  // of a multi-line field only what the user does is told
}

void EditField::Type(std::string text) {
    if (!RefusesChange()) Replace(std::move(text));
}

void EditField::Replace(std::string text) {
    text = AsStyled(std::move(text));
    const std::string_view fitting = WhatFits(text);
    const TextRange before = m_text.Selection();
    const bool isAll = m_text.Replace(fitting) && fitting.size() == text.size();
    const HWND window = m_window->m_hWnd;
    // An insertion moves the caret, say from 5 to 7 for two bytes; an unchanged selection means
    // that nothing went in and the owner has nothing to hear.
    if (m_text.Selection() != before) Change();
    if (isAll || !IsWindow(window)) return;
    MessageBeep();
    NotifyOwner(*m_window, EN_MAXTEXT);
}

std::string EditField::AsStyled(std::string text) const {
    // A single line ends at the first break: "ab\r\ncd" becomes "ab". With no break, the search
    // gives npos and the minimum keeps the full length.
    if (!Is(ES_MULTILINE)) text.resize(std::min(text.size(), text.find_first_of("\r\n")));
    CString styled(std::move(text));
    if (Is(ES_UPPERCASE)) styled.MakeUpper();
    if (Is(ES_LOWERCASE)) styled.MakeLower();
    return styled.Text();
}

// A field that can't scroll takes no more than it can show.
std::string_view EditField::WhatFits(std::string_view text) {
    const TextRange selection = m_text.Selection();
    const auto hasRoom = [&](std::size_t length) {
        std::string whole = m_text.Text();
        whole.replace(static_cast<std::size_t>(selection.start), static_cast<std::size_t>(selection.Length()),
                      text.substr(0, length));
        return m_view.HasRoomFor(whole);
    };
    if (text.empty() || hasRoom(text.size())) return text;
    // Halves the gap between a length that fits and one that doesn't. For 8 bytes with room for 5
    // it tries 4, 6 and 5, and stops at 5 and 6.
    std::size_t fits = 0, tooLong = text.size();
    while (fits + 1 < tooLong) {
        const std::size_t middle = (fits + tooLong) / 2;
        (hasRoom(middle) ? fits : tooLong) = middle;
    }
    return WholeCharacters(text, fits);
}

bool EditField::RefusesChange() const {
    if (Is(ES_READONLY)) MessageBeep();
    return Is(ES_READONLY);
}

void EditField::Erase(TextRange range) {
    if (range.IsEmpty() || RefusesChange()) return;
    m_text.Erase(range);
    Change();
}

void EditField::EraseSelectionOr(int border) {
    const int caret = m_text.Caret();
    const TextRange selection = m_text.Selection();
    // The border may lie on either side: caret 5 and border 3 erase 3 to 5.
    Erase(selection.IsEmpty() ? TextRange{std::min(caret, border), std::max(caret, border)} : selection);
}

void EditField::Undo() {
    if (!m_text.CanUndo() || RefusesChange()) return;
    m_text.Undo();
    Change();
}

void EditField::Redo() {
    if (!m_text.CanRedo() || RefusesChange()) return;
    m_text.Redo();
    Change();
}

void EditField::Cut() {
    if (Is(ES_PASSWORD)) return MessageBeep();
    Copy();
    // In a read-only field the copy is still made, and Erase then refuses with a beep.
    Erase(m_text.Selection());
}

void EditField::Copy() const {
    if (Is(ES_PASSWORD)) return MessageBeep();
    if (!m_text.Selection().IsEmpty()) SetClipboardText(std::string(m_text.SelectedText()).c_str());
}

void EditField::Paste() {
    std::string text;
    const CString copied = GetClipboardText();
    for (const char byte : copied.Text()) {
        if (Is(ES_NUMBER) && !(byte >= '0' && byte <= '9')) continue;
        // A lone line feed gets its carriage return: "a\nb" becomes "a\r\nb", while an existing
        // pair stays as it is.
        if (byte == '\n' && !text.ends_with('\r')) text += '\r';
        text += byte;
    }
    if (!text.empty()) Type(std::move(text));
}

void EditField::Select(int anchor, int caret) {
    m_text.Select(anchor, caret);
    m_window->Invalidate(FALSE);
}

void EditField::MoveCaret(int position, bool extend) {
    m_text.Select(extend ? m_text.Anchor() : position, position);
    m_view.RestartBlink();
    m_view.ScrollToCaret();
}

void EditField::Change() {
    // Forget comes first so that scrolling works from the new text, and the owner is told last,
    // when the view is up to date.
    m_view.Forget();
    m_view.StandAtLineEnd(false);
    m_view.RestartBlink();
    m_view.ScrollToCaret();
    TellChange();
}

void EditField::TellChange() {
    const HWND window = m_window->m_hWnd;
    NotifyOwner(*m_window, EN_UPDATE);
    if (IsWindow(window)) NotifyOwner(*m_window, EN_CHANGE);
}
