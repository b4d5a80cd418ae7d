/*
 * The single-line edit of a field: it filters what comes in and reports to the CTypefieldCtrl
 * around it. Typing goes through the mask edit's handling, and pasted text is checked against the
 * valid characters afterwards. Changes, focus moves, size changes and Tab are told to the field,
 * which decides what its owner hears.
 */
#include "controls/edit/CESChildEdit.h"

#include "controls/edit/CTypefieldCtrl.h"
#include "platform/text/codepage.h"

const MessageTable& CESChildEdit::Table() {
    static const MessageTable table = MessageTable::After(CESMaskEdit::Table())
                                          .On(WM_CHAR, &CESChildEdit::OnChar)
                                          .On(WM_KEYDOWN, &CESChildEdit::OnKeyDown)
                                          .On(WM_PASTE, &CESChildEdit::OnPaste)
                                          .On(WM_SETFOCUS, &CESChildEdit::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CESChildEdit::OnKillFocus)
                                          .On(WM_SIZE, &CESChildEdit::OnSize)
                                          .OnReflected(EN_CHANGE, &CESChildEdit::OnChange);
    return table;
}

BOOL CESChildEdit::Create(DWORD style, CWnd* parent, UINT id) {
    return CEdit::Create(style | ES_AUTOHSCROLL, CRect(), parent, id);
}

void CESChildEdit::OnChar(UINT character) {
    if (m_control.IsEditEnabled()) CESMaskEdit::OnChar(character);
}

void CESChildEdit::OnKeyDown(UINT key) {
    // The mask edit sees the key first; only then does Tab move on, since that may take the focus
    // away.
    CESMaskEdit::OnKeyDown(key);
    if (key == VK_TAB) m_control.LeaveByTab();
}

// Lets the paste happen, then strips what is not allowed from the whole text, not just the new
// part. With only 1 and 2 valid, "1a2" becomes "12".
void CESChildEdit::OnPaste() {
    if (m_validCharacters.empty()) return CESMaskEdit::OnPaste();
    const CString before = GetWindowText();
    // Pasting and SetWindowText can each raise EN_CHANGE; OnChange stays quiet until the text is
    // final, and is then called at most once by hand.
    m_isPasting = true;
    CESMaskEdit::OnPaste();

    const CString pasted = GetWindowText();
    const std::string& text = pasted.Text();
    std::string valid;
    // Steps by whole characters, so a two-byte character is kept or dropped as one. Only its first
    // byte is put to Accepts.
    for (std::size_t place = 0; place < text.size(); place += static_cast<std::size_t>(CharacterLength(text, place)))
        if (Accepts(static_cast<unsigned char>(text[place])))
            valid.append(text, place, static_cast<std::size_t>(CharacterLength(text, place)));
    // Rewritten only if something was dropped, because SetWindowText loses the caret, which is
    // then put at the end.
    if (pasted != valid.c_str()) {
        SetWindowText(valid.c_str());
        SetSel(GetWindowTextLength(), GetWindowTextLength());
    }
    m_isPasting = false;
    if (pasted != before && !valid.empty()) OnChange();
}

void CESChildEdit::OnChange() {
    if (m_isPasting) return;
    m_control.EditChanged();
}

void CESChildEdit::OnSetFocus(WPARAM from, LPARAM) {
    CESMaskEdit::OnSetFocus();
    m_control.EditGotFocus(reinterpret_cast<HWND>(from));
}

void CESChildEdit::OnKillFocus(WPARAM to, LPARAM) {
    Default();
    m_control.EditLostFocus(reinterpret_cast<HWND>(to));
}

void CESChildEdit::OnSize() {
    Default();
    m_control.EditSized();
}
