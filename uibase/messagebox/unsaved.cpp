#include "uibase/messagebox/unsaved.h"

namespace {

// Enter loses nothing: it may come while the user types.
bool ConfirmsLoss(const CWnd& window, const CString& question) {
    return ShowMessage(1, question, window.m_hWnd, "", MB_YESNO | MB_DEFBUTTON2) == IDYES;
}

}  // namespace

bool MayLoseTyped(CESBaseDlgEx& window) {
    const HWND handle = window.m_hWnd;
    if (window.HoldsInput()) {
        RunModalLoop([&] { return !IsWindow(handle) || !window.HoldsInput(); });
        return IsWindow(handle) && window.MayClose();
    }
    return ConfirmsLoss(window, "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 닫으시겠습니까?");
}

bool MayReplaceOthers(const CWnd& window, const CString& theirs) {
    return ConfirmsLoss(window, "다른 사용자가 그 사이에 내용을 변경했습니다.\r\n\r\n" +
                                    (theirs.IsEmpty() ? CString("(삭제됨)") : theirs) +
                                    "\r\n\r\n지금 입력한 내용으로 바꾸시겠습니까?");
}

bool MayReplaceOthers(const CWnd& window, const CString& before, const CString& typed, const CString& theirs) {
    const auto isSame = [](CString one, CString other) { return one.TrimRight() == other.TrimRight(); };
    return isSame(typed, before) || isSame(typed, theirs) || isSame(theirs, before) || MayReplaceOthers(window, theirs);
}
