#include "controls/shared/CToolTipWnd.h"

#include "common/pixels.h"
#include "drawing/holders.h"
#include "platform/system/dialogs.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int width = 280, height = 90, pointerHeight = 15, corner = 15, gap = 3;
constexpr int textMargin = 15, titleTop = 20;
constexpr COLORREF paper = RGB(255, 255, 255), ink = RGB(0, 0, 0);
constexpr int usualPointerX = width * 3 / 4, leastPointerX = corner + pointerHeight;

const char* const titleText = "<Caps Lock>이 켜져 있습니다.";
const char* const bodyText = "<Caps Lock>이 켜져 있으면 암호를 올바르게 입력하지 못할 수 있습니다.";

void MakeFont(CFont& font, int height, int weight) {
    LOGFONT form{.lfHeight = Pixels(height),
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
    const CRect place(0, 0, Pixels(width), Pixels(height));
    return CreateEx(WS_EX_NOACTIVATE, "", "", WS_POPUP | WS_DISABLED, place, owner) && PointAt(Pixels(usualPointerX));
}

BOOL CToolTipWnd::PointAt(int x) {
    if (std::exchange(m_pointerX, x) == x) return TRUE;
    const int top = Pixels(pointerHeight), round = Pixels(corner);
    const POINT tip[] = {{x - top, top}, {x, 0}, {x, top}};
    CRgn pointer;
    m_shape.CreateRoundRectRgn(0, top, Pixels(width), Pixels(height), round, round);
    pointer.CreatePolygonRgn(tip, 3);
    if (m_shape.CombineRgn(&m_shape, &pointer, RGN_OR)) return SetWindowRgn(&m_shape, TRUE);
    AfxMessageBox("ERROR in Combining Region");
    return FALSE;
}

void CToolTipWnd::Update() {
    if (!m_hWnd) return;
    if (CWnd::GetFocus() != m_field || !IsKeyToggled(VK_CAPITAL)) {
        ShowWindow(SW_HIDE);
        return;
    }
    const CRect field = m_field->GetWindowRect(), screen = GetWorkArea({field.left, field.bottom});
    const int left = std::max(field.left - Pixels(usualPointerX), screen.left);
    PointAt(std::max(field.left - left, Pixels(leastPointerX)));
    SetWindowPos(&wndTop, left, field.bottom + gap, 0, 0, SWP_NOSIZE | SWP_NOACTIVATE | SWP_SHOWWINDOW);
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
    const int margin = Pixels(textMargin), right = Pixels(width) - margin;
    CRect title(margin, Pixels(titleTop), right, Pixels(titleTop) + dc.GetTextExtent(titleText).cy + Pixels(6));
    dc.DrawText(titleText, &title, DT_CENTER | DT_VCENTER | DT_SINGLELINE);

    dc.SelectObject(&bodyFont);
    CRect body(margin, title.bottom + Pixels(5), right, Pixels(height));
    dc.DrawText(bodyText, &body, dc.GetTextExtent(bodyText).cx < body.Width() ? 0 : DT_WORDBREAK);
}
