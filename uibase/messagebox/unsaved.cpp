#include "uibase/messagebox/unsaved.h"

#include "uibase/messagebox/CESMessageBox.h"

#include <utility>

bool ConfirmsLoss(const CWnd& window, const char* question, std::function<void()> goOn) {
    CESMessageBox box(CWnd::FromHandle(window.m_hWnd), question, "", MB_YESNO | MB_DEFBUTTON2);
    box.goesOnAtOnce = std::move(goOn);
    return box.DoModal() == IDYES;
}

bool MayLeave(const CESBaseDlgEx& window) {
    return !window.WouldLose() || ConfirmsLoss(window, "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 계속하시겠습니까?");
}

std::optional<CString> TextToSave(const CWnd& window, const CString& before, const CString& typed, const CString& theirs) {
    const auto isSame = [](CString one, CString other) { return one.TrimRight() == other.TrimRight(); };
    if (isSame(typed, before)) return theirs;
    if (isSame(typed, theirs) || isSame(theirs, before)) return typed;
    const CString question = "다른 사용자가 그 사이에 내용을 변경했습니다.\r\n\r\n" +
                             (theirs.IsEmpty() ? CString("(삭제됨)") : theirs) + "\r\n\r\n지금 입력한 내용으로 바꾸시겠습니까?";
    return ConfirmsLoss(window, question) ? std::optional(typed) : std::nullopt;
}
