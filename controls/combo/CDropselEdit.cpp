#include "controls/combo/CDropselEdit.h"

#include "controls/combo/CDropselCtrl.h"
#include "controls/combo/Dropsel.h"

#include <utility>

const MessageTable& CDropselEdit::Table() {
    static const MessageTable table = MessageTable::After(CESMaskEdit::Table())
                                          .On(WM_CHAR, &CDropselEdit::OnChar)
                                          .On(WM_KEYDOWN, &CDropselEdit::OnKeyDown)
                                          .On(WM_LBUTTONDOWN, &CDropselEdit::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CDropselEdit::OnLButtonUp)
                                          .On(WM_MOUSEWHEEL, &CDropselEdit::OnMouseWheel)
                                          .On(WM_SETFOCUS, &CDropselEdit::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CDropselEdit::OnKillFocus)
                                          .OnReflected(EN_CHANGE, &CDropselEdit::OnChange);
    return table;
}

void CDropselEdit::Show(const CString& text) {
    m_isShowing = true;
    SetWindowText(text);
    m_isShowing = false;
}

void CDropselEdit::ShowChoice(const CString& text) {
    Show(text);
    SetSel(GetWindowTextLength(), 0);  // a long one shows its beginning
}

void CDropselEdit::OnChange() {
    const CString text = GetWindowText();
    if (std::exchange(m_lastText, text) != text && !m_isShowing) m_control.TextChanged(text);
}

void CDropselEdit::OnChar(UINT character) {
    if (m_control.IsEditEnabled()) CESMaskEdit::OnChar(character);
}

void CDropselEdit::OnKeyDown(UINT key) {
    if (m_control.TakeKey(key)) return;
    CESMaskEdit::OnKeyDown(key);
    if (key == VK_TAB) m_control.LeaveByTab();
    if (key == VK_RETURN) m_control.Notify(WM_COMBO_ENTER);
}

void CDropselEdit::OnLButtonDown() {
    m_isFocusingClick = GetFocus() != this;
    Default();
}

void CDropselEdit::OnLButtonUp() {
    CESMaskEdit::OnLButtonUp();
    if (std::exchange(m_isFocusingClick, false) && GetWindowTextLength() == static_cast<int>(GetLimitText())) SelectAll();
}

LRESULT CDropselEdit::OnMouseWheel(WPARAM wParam, LPARAM) {
    return m_control.TurnWheel(GET_Y_LPARAM(static_cast<LPARAM>(wParam))) ? 0 : Default();
}

void CDropselEdit::OnSetFocus(WPARAM from, LPARAM) {
    CESMaskEdit::OnSetFocus();
    m_control.TellFocus(reinterpret_cast<HWND>(from));
}

void CDropselEdit::OnKillFocus(WPARAM to, LPARAM) {
    Default();
    m_control.EditLostFocus(reinterpret_cast<HWND>(to));
}
