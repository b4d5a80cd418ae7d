/*
 * Tells the grid, its parent, how the edit over a cell is being left: Return, Escape and the loss
 * of focus each send a message of their own. Storing or dropping the text is left to the grid.
 */
#include "grid/editing/CGridworkEdit.h"

const MessageTable& CGridworkEdit::Table() {
    static const MessageTable table = MessageTable::After(CESMaskEdit::Table())
                                          .On(WM_KEYUP, &CGridworkEdit::OnEditKeyUp)
                                          .On(WM_GETDLGCODE, &CGridworkEdit::OnGetDlgCode)
                                          .On(WM_KILLFOCUS, &CGridworkEdit::OnKillFocus);
    return table;
}

void CGridworkEdit::OnEditKeyUp(UINT key) {
    OnKeyUp(key);
    if (key == VK_RETURN) GetParent()->SendMessage(WM_GRIDEDIT_COMMIT);
}

LRESULT CGridworkEdit::OnGetDlgCode() {
    // Keeps a dialog from using Tab, Return and the arrow keys for its own navigation.
    return Default() | DLGC_WANTALLKEYS | DLGC_WANTCHARS;
}

void CGridworkEdit::OnKillFocus() {
    // Comes before the message, so that the text has its final format when the grid is told.
    ReformatOnFocusLoss(GetWindowTextLength() > 0);  // an empty cell stays empty
    Default();
    GetParent()->SendMessage(WM_GRIDEDIT_KILLFOCUS);
}

BOOL CGridworkEdit::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_ESCAPE || !IsWindowVisible())
        return CESMaskEdit::PreTranslateMessage(message);
    // Escape is handled before it is dispatched, and TRUE ends its way here.
    GetParent()->SendMessage(WM_GRIDEDIT_CANCEL);
    return TRUE;
}
