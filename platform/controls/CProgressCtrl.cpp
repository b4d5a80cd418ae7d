/*
 * Turns each call into messages to the window, which holds the range and the position itself.
 */
#include "platform/controls/CProgressCtrl.h"

BOOL CProgressCtrl::Create(DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("msctls_progress32", "", style, rect, parent, id);
}

void CProgressCtrl::SetRange32(int from, int to) {
    SendMessage(PBM_SETRANGE32, static_cast<WPARAM>(from), to);
}

void CProgressCtrl::GetRange(int& from, int& to) const {
    // One answer carries one bound, so the range takes two messages, TRUE for its start and FALSE
    // for its end.
    from = static_cast<int>(::SendMessage(m_hWnd, PBM_GETRANGE, TRUE));
    to = static_cast<int>(::SendMessage(m_hWnd, PBM_GETRANGE, FALSE));
}

int CProgressCtrl::SetPos(int position) {
    return static_cast<int>(SendMessage(PBM_SETPOS, static_cast<WPARAM>(position)));
}

int CProgressCtrl::GetPos() const {
    return static_cast<int>(::SendMessage(m_hWnd, PBM_GETPOS));
}
