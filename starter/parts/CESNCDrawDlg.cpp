#include "starter/parts/CESNCDrawDlg.h"

#include "common/pixels.h"
#include "drawing/transparent.h"
#include "platform/paint/CDC.h"
#include "starter/parts/flatbutton.h"
#include "starter/parts/folders.h"

#include <utility>

namespace {

constexpr int captionAtFullSize = 25, border = 1, titleLeft = 6;
constexpr int closeRight = 8, closeWidth = 17, closeTop = 5, closeHeight = 16;
constexpr COLORREF captionColour = 0x49362D, frameColour = 0x342219, white = 0xFFFFFF;

int CaptionHeight() {
    return Pixels(captionAtFullSize);
}

}  // namespace

const MessageTable& CESNCDrawDlg::Table() {
    static const MessageTable table = MessageTable::After(CDialog::Table())
                                          .On(WM_ERASEBKGND, &CESNCDrawDlg::OnEraseBkgnd)
                                          .On(WM_CTLCOLOR, &CESNCDrawDlg::OnCtlColor)
                                          .On(WM_DRAWITEM, &CESNCDrawDlg::OnDrawItem)
                                          .On(WM_NCCALCSIZE, &CESNCDrawDlg::OnNcCalcSize)
                                          .On(WM_NCPAINT, &CESNCDrawDlg::OnNcPaint)
                                          .On(WM_NCHITTEST, &CESNCDrawDlg::OnNcHitTest)
                                          .On(WM_NCLBUTTONDOWN, &CESNCDrawDlg::OnNcLButtonDown)
                                          .On(WM_NCLBUTTONUP, &CESNCDrawDlg::OnNcLButtonUp)
                                          .On(WM_NCMOUSEMOVE, &CESNCDrawDlg::OnNcMouseMove)
                                          .On(WM_NCMOUSELEAVE, &CESNCDrawDlg::OnNcMouseLeave);
    return table;
}

CESNCDrawDlg::CESNCDrawDlg(const DialogTemplate& form) : CDialog(form) {
    m_close.LoadFile(ImageFile("btn_dialog_close.bmp"));
    m_closeDown.LoadFile(ImageFile("btn_dialog_close_down.bmp"));
}

BOOL CESNCDrawDlg::OnInitDialog() {
    CDialog::OnInitDialog();
    const CSize client = GetClientRect().Size();
    SetWindowPos(nullptr, 0, 0, client.cx + 2 * border, client.cy + CaptionHeight() + border, SWP_NOMOVE | SWP_NOZORDER);
    return TRUE;
}

BOOL CESNCDrawDlg::PreTranslateMessage(MSG* message) {
    if (message->message == WM_KEYDOWN && message->wParam == VK_RETURN) return GetFocus() == this;
    return CDialog::PreTranslateMessage(message);
}

BOOL CESNCDrawDlg::OnEraseBkgnd(CDC& dc) {
    dc.FillSolidRect(GetClientRect(), white);
    return TRUE;
}

CBrush* CESNCDrawDlg::OnCtlColor(CtlColorRequest& request) {
    if (request.kind != WM_CTLCOLORSTATIC && request.kind != WM_CTLCOLORBTN) return nullptr;
    request.dc->SetBkMode(TRANSPARENT);
    return &m_white;
}

void CESNCDrawDlg::OnDrawItem(WPARAM, LPARAM item) {
    DrawFlatButton(*reinterpret_cast<const DRAWITEMSTRUCT*>(item));
}

void CESNCDrawDlg::OnNcCalcSize(NCCALCSIZE_PARAMS& sizes) {
    RECT& client = sizes.rgrc[0];
    client.left += border;
    client.top += CaptionHeight();
    client.right -= border;
    client.bottom -= border;
    Default();
}

void CESNCDrawDlg::OnNcPaint() {
    CWindowDC dc(this);
    const CRect frame(CPoint(), CRect(GetWindowRect()).Size());
    dc.FillSolidRect(CRect(0, 0, frame.right, CaptionHeight()), captionColour);
    dc.SelectObject(GetFont());
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(white);
    CRect title(Pixels(titleLeft), 0, CloseButton().left, CaptionHeight());
    dc.DrawText(GetWindowText(), &title, DT_SINGLELINE | DT_VCENTER | DT_NOPREFIX);
    DrawTransparentBitmap(dc, m_isPressed && m_isPointed ? &m_closeDown : &m_close, CloseButton());
    dc.Draw3dRect(frame, frameColour, frameColour);
}

CRect CESNCDrawDlg::CloseButton() const {
    const int right = GetWindowRect().Width() - Pixels(closeRight);
    return {right - Pixels(closeWidth), Pixels(closeTop), right, Pixels(closeTop + closeHeight)};
}

bool CESNCDrawDlg::IsOverClose(CPoint screen) const {
    return CloseButton().PtInRect(screen - GetWindowRect().TopLeft());
}

LRESULT CESNCDrawDlg::OnNcHitTest(CPoint screen) {
    if (screen.y >= GetWindowRect().top + CaptionHeight()) return Default();
    return IsOverClose(screen) ? HTCLOSE : HTCAPTION;
}

void CESNCDrawDlg::OnNcLButtonDown(CPoint screen) {
    m_isPressed = IsOverClose(screen);
    if (m_isPressed)
        OnNcPaint();
    else
        Default();
}

void CESNCDrawDlg::OnNcLButtonUp(CPoint screen) {
    if (std::exchange(m_isPressed, false) && IsOverClose(screen)) return OnCancel();
    OnNcPaint();
    Default();
}

void CESNCDrawDlg::OnNcMouseMove(CPoint screen) {
    if (!m_isPointed) TrackMouseEvent(TME_LEAVE | TME_NONCLIENT);
    if (std::exchange(m_isPointed, IsOverClose(screen)) != m_isPointed) OnNcPaint();
    Default();
}

void CESNCDrawDlg::OnNcMouseLeave() {
    m_isPressed = m_isPointed = false;
    OnNcPaint();
    Default();
}
