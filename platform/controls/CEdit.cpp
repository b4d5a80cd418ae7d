#include "platform/controls/standard.h"

namespace {

// Positions and counts; negative ones mean the caret's.
int Ask(const CEdit& edit, UINT message, int wParam = 0, LPARAM lParam = 0) {
    return static_cast<int>(SendMessage(edit.m_hWnd, message, static_cast<WPARAM>(wParam), lParam));
}

}  // namespace

BOOL CEdit::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("Edit", "", style, rect, parent, id);
}

void CEdit::SetSel(int start, int end, BOOL noScroll) {
    Ask(*this, EM_SETSEL, start, end);
    if (!noScroll) Ask(*this, EM_SCROLLCARET);
}

void CEdit::GetSel(int& start, int& end) const {
    start = end = 0;
    ::SendMessage(m_hWnd, EM_GETSEL, reinterpret_cast<WPARAM>(&start), reinterpret_cast<LPARAM>(&end));
}

void CEdit::SetLimitText(UINT bytes) {
    Ask(*this, EM_LIMITTEXT, static_cast<int>(bytes));
}

UINT CEdit::GetLimitText() const {
    return static_cast<UINT>(Ask(*this, EM_GETLIMITTEXT));
}

void CEdit::SetReadOnly(BOOL readOnly) {
    Ask(*this, EM_SETREADONLY, readOnly);
}

void CEdit::SetPasswordChar(char character) {
    Ask(*this, EM_SETPASSWORDCHAR, character);
}

void CEdit::SetRect(const RECT& rect) {
    Ask(*this, EM_SETRECT, 0, reinterpret_cast<LPARAM>(&rect));
}

CRect CEdit::GetRect() const {
    CRect rect;
    Ask(*this, EM_GETRECT, 0, reinterpret_cast<LPARAM>(&rect));
    return rect;
}

int CEdit::GetLineCount() const {
    return Ask(*this, EM_GETLINECOUNT);
}

int CEdit::LineIndex(int line) const {
    return Ask(*this, EM_LINEINDEX, line);
}

int CEdit::LineFromChar(int position) const {
    return Ask(*this, EM_LINEFROMCHAR, position);
}

CString CEdit::GetLine(int line) const {
    CString text;
    Ask(*this, EM_GETLINE, line, reinterpret_cast<LPARAM>(&text));
    return text;
}

BOOL CEdit::Undo() {
    return Ask(*this, EM_UNDO);
}

void CEdit::Cut() {
    SendMessage(WM_CUT);
}

void CEdit::Copy() {
    SendMessage(WM_COPY);
}

void CEdit::Paste() {
    SendMessage(WM_PASTE);
}

void CEdit::Clear() {
    SendMessage(WM_CLEAR);
}
