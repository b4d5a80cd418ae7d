#pragma once

#include "platform/inside/controls/edit/EditText.h"
#include "platform/inside/controls/edit/EditView.h"

// What can be done to an edit field, by whatever message: it minds the style and tells the owner.
class EditField {
public:
    EditField() : m_view(m_text) {}
    void Attach(CWnd& window);

    const EditText& Text() const { return m_text; }
    EditView& View() { return m_view; }
    bool Is(DWORD style) const { return (m_window->GetStyle() & style) != 0; }

    void Start(const char* text) { m_text.SetText(text); }
    void SetText(const char* text);
    void Type(std::string text);        // refused by a read-only field
    void Replace(std::string text);     // in place of the selection
    void Erase(TextRange range);        // refused by a read-only field
    void EraseSelectionOr(int border);  // no selection: from the caret to there
    void Undo();
    void Redo();
    void Cut();
    void Copy() const;
    void Paste();

    void Select(int anchor, int caret);
    void MoveCaret(int position, bool extend);  // and show it
    void SetLimit(int bytes) { m_text.SetLimit(bytes); }

private:
    std::string AsStyled(std::string text) const;
    std::string_view WhatFits(std::string_view text);
    bool RefusesChange() const;
    void Change();
    void TellChange();

    CWnd* m_window = nullptr;
    EditText m_text;
    EditView m_view;
};
