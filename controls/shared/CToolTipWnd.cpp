#include "controls/shared/CToolTipWnd.h"

#include "drawing/holders.h"
#include "platform/system/dialogs.h"

namespace {

constexpr int width = 280, height = 90, pointerHeight = 15, pointerX = width * 3 / 4, corner = 15, gap = 3;
constexpr int textMargin = 15, titleTop = 20;
constexpr COLORREF paper = RGB(255, 255, 255), ink = RGB(0, 0, 0);
constexpr POINT pointerShape[] = {{pointerX - pointerHeight, pointerHeight}, {pointerX, 0}, {pointerX, pointerHeight}};

const char* const titleText = "<Caps Lock>이 켜져 있습니다.";
const char* const bodyText = "<Caps Lock>이 켜져 있으면 암호를 올바르게 입력하지 못할 수 있습니다.";

void MakeFont(CFont& font, int height, int weight) {
    LOGFONT form{.lfHeight = height,
                 .lfWeight = weight,
                 .lfOutPrecision = 3,
                 .lfClipPrecision = 2,
                 .lfQuality = 1,
                 .lfPitchAndFamily = 0x22};
    CString("Arial").Text().copy(form.lfFaceName, LF_FACESIZE - 1);
    font.CreateFontIndirect(form);
}

}  // namespace

const MessageTable& CToolTipWnd::Table() {
    static const MessageTable table = MessageTable().On(WM_PAINT, &CToolTipWnd::OnPaint);
    return table;
}

BOOL CToolTipWnd::Create(CWnd* owner, CWnd* field) {
    m_field = field;
    CRgn pointer;
    m_shape.CreateRoundRectRgn(0, pointerHeight, width, height, corner, corner);
    pointer.CreatePolygonRgn(pointerShape, 3);
    if (!m_shape.CombineRgn(&m_shape, &pointer, RGN_OR)) {
        AfxMessageBox("ERROR in Combining Region");
        return FALSE;
    }
    return CreateEx(WS_EX_NOACTIVATE, "", "", WS_POPUP | WS_DISABLED, CRect(0, 0, width, height), owner) &&
           SetWindowRgn(&m_shape, FALSE);
}

void CToolTipWnd::Update() {
    if (!m_hWnd) return;
    if (CWnd::GetFocus() != m_field || !IsKeyToggled(VK_CAPITAL)) {
        ShowWindow(SW_HIDE);
        return;
    }
    const CRect field = m_field->GetWindowRect();
    SetWindowPos(&wndTop, field.left - pointerX, field.bottom + gap, width, height, SWP_NOACTIVATE | SWP_SHOWWINDOW);
}

void CToolTipWnd::OnPaint() {
    CPaintDC dc(this);
    const CBrush back(paper), frame(ink);
    dc.FillRgn(&m_shape, &back);
    dc.FrameRgn(&m_shape, &frame, 2, 1);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(ink);

    CFont titleFont, bodyFont;
    MakeFont(titleFont, -13, FW_BOLD);
    MakeFont(bodyFont, -12, FW_NORMAL);
    Selected selected(dc, &titleFont);
    CRect title(textMargin, titleTop, width - textMargin, titleTop + dc.GetTextExtent(titleText).cy + 6);
    dc.DrawText(titleText, &title, DT_CENTER | DT_VCENTER | DT_SINGLELINE);

    dc.SelectObject(&bodyFont);
    CRect body(textMargin, title.bottom + 5, width - textMargin, height);
    dc.DrawText(bodyText, &body, dc.GetTextExtent(bodyText).cx < body.Width() ? 0 : DT_WORDBREAK);
}
