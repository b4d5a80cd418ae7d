#include "uibase/messagebox/unsaved.h"

bool ConfirmsLoss(const CWnd& window, const char* question) {
    return ShowMessage(1, question, window.m_hWnd, "", MB_YESNO | MB_DEFBUTTON2) == IDYES;
}

std::optional<CString> TextToSave(const CWnd& window, const CString& before, const CString& typed, const CString& theirs) {
    const auto isSame = [](CString one, CString other) { return one.TrimRight() == other.TrimRight(); };
    if (isSame(typed, before)) return theirs;
    if (isSame(typed, theirs) || isSame(theirs, before)) return typed;
    const CString question = "다른 사용자가 그 사이에 내용을 변경했습니다.\r\n\r\n" +
                             (theirs.IsEmpty() ? CString("(삭제됨)") : theirs) + "\r\n\r\n지금 입력한 내용으로 바꾸시겠습니까?";
    return ConfirmsLoss(window, question) ? std::optional(typed) : std::nullopt;
}
