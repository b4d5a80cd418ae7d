#include "uibase/dialog/CESBaseDlgExMax.h"

#include "platform/window/sizing.h"

const MessageTable& CESBaseDlgExMax::Table() {
    using C = CESBaseDlgExMax;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table()).On(WM_NCHITTEST, &C::OnNcHitTest);
    return table;
}

CESBaseDlgExMax::CESBaseDlgExMax(const DialogForm& form) : CESBaseDlgEx(form) {
    AddCaptionButton("max");
}

BOOL CESBaseDlgExMax::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    SetSmallestSize(*this, CRect(GetWindowRect()).Size());
    return TRUE;
}

void CESBaseDlgExMax::PressCaptionButton() {
    ShowWindow(GetStyle() & WS_MAXIMIZE ? SW_RESTORE : SW_MAXIMIZE);
}

LRESULT CESBaseDlgExMax::OnNcHitTest(CPoint screen) {
    constexpr int border = 10;
    constexpr LRESULT parts[3][3] = {
        {HTTOPLEFT, HTTOP, HTTOPRIGHT}, {HTLEFT, HTNOWHERE, HTRIGHT}, {HTBOTTOMLEFT, HTBOTTOM, HTBOTTOMRIGHT}};
    const LRESULT usual = Default();
    if (usual == HTCLOSE || GetStyle() & WS_MAXIMIZE) return usual;
    const CRect frame = GetWindowRect();
    const int width = Pixels(border);
    const auto third = [width](int place, int from, int to) { return place < from + width ? 0 : place < to - width ? 1 : 2; };
    const LRESULT part = parts[third(screen.y, frame.top, frame.bottom)][third(screen.x, frame.left, frame.right)];
    return part == HTNOWHERE ? usual : part;
}
