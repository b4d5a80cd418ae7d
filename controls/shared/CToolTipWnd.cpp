#include "controls/shared/CToolTipWnd.h"

#include "platform/paint/CDC.h"
#include "platform/system/dialogs.h"

namespace {

constexpr int Width = 280, Height = 90, PointerHeight = 15, PointerX = Width * 3 / 4, Corner = 15, Gap = 3;
constexpr int TextMargin = 15, TitleTop = 20;
constexpr COLORREF Back = RGB(255, 255, 255), Ink = RGB(0, 0, 0);
constexpr POINT Pointer[] = {{PointerX - PointerHeight, PointerHeight}, {PointerX, 0}, {PointerX, PointerHeight}};

const char* const Title = "<Caps Lock>이 켜져 있습니다.";
const char* const Body = "<Caps Lock>이 켜져 있으면 암호를 올바르게 입력하지 못할 수 있습니다.";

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
    m_shape.CreateRoundRectRgn(0, PointerHeight, Width, Height, Corner, Corner);
    pointer.CreatePolygonRgn(Pointer, 3);
    if (!m_shape.CombineRgn(&m_shape, &pointer, RGN_OR)) {
        AfxMessageBox("ERROR in Combining Region");
        return FALSE;
    }
    return CreateEx(WS_EX_NOACTIVATE, "", "", WS_POPUP | WS_DISABLED, CRect(0, 0, Width, Height), owner) &&
           SetWindowRgn(&m_shape, FALSE);
}

void CToolTipWnd::Update() {
    if (!m_hWnd) return;
    if (!IsKeyToggled(VK_CAPITAL) || CWnd::GetFocus() != m_field) {
        ShowWindow(SW_HIDE);
        return;
    }
    const CRect field = m_field->GetWindowRect();
    SetWindowPos(&wndTop, field.left - PointerX, field.bottom + Gap, Width, Height, SWP_NOACTIVATE | SWP_SHOWWINDOW);
}

void CToolTipWnd::OnPaint() {
    CPaintDC dc(this);
    const CBrush back(Back), frame(Ink);
    dc.FillRgn(&m_shape, &back);
    dc.FrameRgn(&m_shape, &frame, 2, 1);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(Ink);

    CFont titleFont, bodyFont;
    MakeFont(titleFont, -13, FW_BOLD);
    MakeFont(bodyFont, -12, FW_NORMAL);
    CFont* before = dc.SelectObject(&titleFont);
    CRect title(TextMargin, TitleTop, Width - TextMargin, TitleTop + dc.GetTextExtent(Title).cy + 6);
    dc.DrawText(Title, &title, DT_CENTER | DT_VCENTER | DT_SINGLELINE);

    dc.SelectObject(&bodyFont);
    CRect body(TextMargin, title.bottom + 5, Width - TextMargin, Height);
    dc.DrawText(Body, &body, dc.GetTextExtent(Body).cx < body.Width() ? 0 : DT_WORDBREAK);
    dc.SelectObject(before);
}
