#include "uibase/messagebox/unsaved.h"

#include <set>

namespace {

// Enter loses nothing: it may come while the user types.
bool ConfirmsLoss(const CWnd& window, const CString& question) {
    return ShowMessage(1, question, window.m_hWnd, "", MB_YESNO | MB_DEFBUTTON2) == IDYES;
}

// Whoever tries to close the window several times meanwhile is asked once. The program may end in this loop, too.
bool MayCloseOnceSaved(CESBaseDlgEx& window) {
    static std::set<HWND> unasked;
    const HWND handle = window.m_hWnd;
    unasked.insert(handle);
    RunModalLoop([&] { return !IsWindow(handle) || !window.HoldsInput(); });
    return unasked.erase(handle) && IsWindow(handle) && !window.HoldsInput() && window.MayClose();
}

}  // namespace

bool MayLoseTyped(CESBaseDlgEx& window) {
    if (window.HoldsInput()) return MayCloseOnceSaved(window);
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
