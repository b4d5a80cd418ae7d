/*
 * The multi-line edit of a field. Each route by which a user can alter the text is stopped with a
 * beep while input is off; otherwise the edit's own handling runs. Changes, focus moves and sizes
 * are reported to the CTypefieldCtrl around it. The vertical scroll bar is shown or hidden from
 * the line count and the line height, which is measured anew with each font.
 */
#include "controls/edit/CESMultiEdit.h"

#include "controls/edit/CTypefieldCtrl.h"
#include "drawing/holders.h"

#include <algorithm>

const MessageTable& CESMultiEdit::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_CHAR, &CESMultiEdit::OnChar)
                                          .On(WM_KEYDOWN, &CESMultiEdit::OnKeyDown)
                                          .On(WM_CUT, &CESMultiEdit::OnEdit)
                                          .On(WM_PASTE, &CESMultiEdit::OnEdit)
                                          .On(WM_CLEAR, &CESMultiEdit::OnEdit)
                                          .On(WM_UNDO, &CESMultiEdit::OnEdit)
                                          .On(WM_RBUTTONDOWN, &CESMultiEdit::OnRButtonDown)
                                          .On(WM_SETFOCUS, &CESMultiEdit::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CESMultiEdit::OnKillFocus)
                                          .On(WM_SIZE, &CESMultiEdit::OnSize)
                                          .On(WM_SETFONT, &CESMultiEdit::OnSetFont)
                                          .On(WM_GETDLGCODE, &CESMultiEdit::OnGetDlgCode)
                                          .On(WM_CTLCOLOR | WM_REFLECT, &CESMultiEdit::OnCtlColor)
                                          .OnReflected(EN_CHANGE, &CESMultiEdit::OnChange);
    return table;
}

BOOL CESMultiEdit::Create(DWORD style, CWnd* parent, UINT id) {
    return CEdit::Create(style | ES_AUTOVSCROLL, CRect(), parent, id);
}

void CESMultiEdit::UpdateScrollBar() {
    // Whole lines only: a height of 50 with lines of 16 holds 3, so the bar appears from the
    // fourth line on.
    ShowScrollBar(SB_VERT, GetLineCount() > GetRect().Height() / m_lineHeight);
}

CString CESMultiEdit::GetShownLines() const {
    CString text;
    // GetLine works on lines as displayed, so wrapped text gains breaks: "one two" shown on two
    // lines comes back with "\r\n" between them.
    for (int line = 0; line < GetLineCount(); ++line) text += (line > 0 ? "\r\n" : "") + GetLine(line);
    return text;
}

void CESMultiEdit::OnChar(UINT character) {
    if (!m_inputEnabled) return MessageBeep();
    // Sent ahead of Default, so the line break is not in the text yet.
    if (character == VK_RETURN) m_control.Notify(WM_EDIT_ENTER);
    Default();
}

void CESMultiEdit::OnKeyDown(UINT key) {
    // Delete comes as a key and yields no WM_CHAR, so OnChar cannot stop it.
    if (key == VK_DELETE && !m_inputEnabled) return MessageBeep();
    Default();
    if (key == VK_TAB) m_control.LeaveByTab();
}

// Shared by cut, paste, clear and undo, which alter the text without passing through OnChar.
void CESMultiEdit::OnEdit() {
    if (!m_inputEnabled) return MessageBeep();
    Default();
}

void CESMultiEdit::OnChange() {
    UpdateScrollBar();
    m_control.EditChanged();
}

void CESMultiEdit::OnRButtonDown() {
    m_control.Notify(WM_EDIT_RCLICK);
    Default();
}

void CESMultiEdit::OnSetFocus(WPARAM from, LPARAM) {
    Default();
    m_control.EditGotFocus(reinterpret_cast<HWND>(from));
}

void CESMultiEdit::OnKillFocus(WPARAM to, LPARAM) {
    Default();
    m_control.EditLostFocus(reinterpret_cast<HWND>(to));
}

void CESMultiEdit::OnSize() {
    Default();
    m_control.EditSized();
    // Last, because a new width may wrap the text into another number of lines.
    UpdateScrollBar();
}

void CESMultiEdit::OnSetFont() {
    Default();
    CClientDC dc(this);
    // A fresh DC holds the system font; the edit's own must be selected or the wrong height is
    // measured.
    Selected selected(dc, GetFont());
    // At least 1, as UpdateScrollBar divides by it.
    m_lineHeight = std::max<int>(1, dc.GetTextExtent("LINE HEIGHT").cy);
    UpdateScrollBar();
}

LRESULT CESMultiEdit::OnGetDlgCode() {
    // Adds to the edit's own answer, so that a dialog leaves Enter, Tab and the other keys to this
    // edit.
    return Default() | DLGC_WANTALLKEYS | DLGC_WANTCHARS;
}

CBrush* CESMultiEdit::OnCtlColor(CtlColorRequest& request) {
    // Without this the text would be drawn on blocks of the DC's background colour instead of the
    // field's brush.
    request.dc->SetBkMode(TRANSPARENT);
    return m_control.GetBackBrush();
}
