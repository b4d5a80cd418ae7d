#include "controls/button/CESToolTipCtrlEx.h"

#include "store/process.h"

constexpr int tipMilliseconds = 10000;

const MessageTable& CESToolTipCtrlEx::Table() {
    static const MessageTable table =
        MessageTable::After(CToolTipCtrl::Table()).On(WM_ACTIVATEAPP, &CESToolTipCtrlEx::OnActivateApp);
    return table;
}

BOOL CESToolTipCtrlEx::Open(CWnd* control, const char* text) {
    if (!Create(control)) return FALSE;
    TakeFont();
    SetDelayTime(TTDT_AUTOPOP, tipMilliseconds);
    AddTool(control, text);
    Activate(TRUE);
    return TRUE;
}

void CESToolTipCtrlEx::OnActivateApp() {
    TakeFont();
    Default();
}

void CESToolTipCtrlEx::TakeFont() {
    if (m_font) return;
    m_font.reset(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), 9, FW_NORMAL));
    SetFont(m_font.get());
}
