/*
 * Lets the user change a tree item's text and reports through m_ended whether it is to be kept:
 * Enter and a lost focus keep it, Escape doesn't. The object deletes itself, so its creator must
 * not.
 */
#include "platform/inside/controls/tree/LabelEdit.h"

#include "platform/inside/window/WindowTree.h"

namespace {

constexpr UINT longestLabel = 259;

}  // namespace

const MessageTable& LabelEdit::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_GETDLGCODE, &LabelEdit::OnGetDlgCode)
                                          .On(WM_KEYDOWN, &LabelEdit::OnKeyDown)
                                          .On(WM_KILLFOCUS, &LabelEdit::OnKillFocus);
    return table;
}

void LabelEdit::Open(CWnd& tree, const CRect& place, const CString& text) {
    if (!Create(WS_CHILD | WS_VISIBLE | WS_BORDER | ES_AUTOHSCROLL, place, &tree, 1)) {
        m_ended(false);
        delete this;
        return;
    }
    const WindowTree::Answering opening(*WindowTree::Find(this));
    SetFont(tree.GetFont());
    SetLimitText(longestLabel);
    SetWindowText(text);
    SetSel(0, -1);
    SetFocus();
}

LRESULT LabelEdit::OnGetDlgCode() {
    // Without this a dialog would take Enter and Escape for its own buttons.
    return DLGC_WANTALLKEYS;
}

void LabelEdit::OnKeyDown(UINT key) {
    if (key == VK_RETURN || key == VK_ESCAPE) return m_ended(key == VK_RETURN);
    Default();
}

void LabelEdit::OnKillFocus() {
    // Default comes first, as m_ended may destroy the window and this object with it.
    Default();
    m_ended(true);
}
