#include "controls/shared/CESControlBase.h"

#include "store/process.h"

void CESControlBase::SaveLayoutRatio(CWnd* control, CWnd* reference) {
    const CRect place = control->GetWindowRect(), around = reference->GetWindowRect();
    const double width = around.Width(), height = around.Height();
    m_ratio = {.left = (place.left - around.left) / width,
               .top = (place.top - around.top) / height,
               .right = (place.right - around.left) / width,
               .bottom = (place.bottom - around.top) / height};
}

void CESControlBase::MoveByRatio(CWnd* control, LPARAM parentSize) const {
    const int width = LOWORD(parentSize), height = HIWORD(parentSize);
    control->MoveWindow(CRect(static_cast<int>(m_ratio.left * width), static_cast<int>(m_ratio.top * height),
                              static_cast<int>(m_ratio.right * width), static_cast<int>(m_ratio.bottom * height)));
}

void CESControlBase::SetControlFonts(CWnd* control, int points, const char* face) {
    const CString name = face && *face ? CString(face) : GetDefaultFontName();
    m_font.reset(ESGDIGetNameFont(control->m_hWnd, name, points, FW_NORMAL));
    m_boldFont.reset(ESGDIGetNameFont(control->m_hWnd, name, points, FW_BOLD));
}

void CESControlBase::SetParentFonts(CFont** normal, CFont** bold) {
    m_parentFont = normal;
    m_parentBoldFont = bold;
}

CFont* CESControlBase::GetDrawFont(BOOL bold) const {
    if (m_font) return bold ? m_boldFont.get() : m_font.get();
    CFont* const* parentFont = bold ? m_parentBoldFont : m_parentFont;
    return parentFont ? *parentFont : nullptr;
}

void CESControlBase::TrackMouseLeave(CWnd* window) {
    if (window->TrackMouseEvent(TME_LEAVE)) m_trackedWindow = window;
}
