#pragma once

#include "uibase/messagebox/messages.h"

// Asks before a window closes with what its user hasn't saved. When the program ends it comes while he types: Enter loses nothing.
inline bool MayLoseTyped(const CWnd& window) {
    return ShowMessage(1, "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 닫으시겠습니까?", window.m_hWnd, "",
                       MB_YESNO | MB_DEFBUTTON2) == IDYES;
}

// Asks before what somebody else has written meanwhile gives way to what this user has.
inline bool MayReplaceOthers(const CWnd& window, const CString& theirs) {
    return Confirms(window, "다른 사용자가 그 사이에 내용을 변경했습니다.\r\n\r\n" +
                                (theirs.IsEmpty() ? CString("(삭제됨)") : theirs) + "\r\n\r\n지금 입력한 내용으로 바꾸시겠습니까?");
}
