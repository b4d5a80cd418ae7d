/*
 * Draws a line of text over a copy of the parent's picture and turns a left-button release or the
 * space bar into a message to the parent. Both inputs meet in Click, which posts
 * WM_STATICURL_CLICK with the control's id. The picture is a borrowed pointer, so the bitmap has
 * to outlive its use in OnPaint.
 */
#include "starter/parts/CStaticUrl.h"

#include "platform/paint/CDC.h"

const MessageTable& CStaticUrl::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_NCHITTEST, &CStaticUrl::OnNcHitTest)
                                          .On(WM_SETCURSOR, &CStaticUrl::OnSetCursor)
                                          .On(WM_PAINT, &CStaticUrl::OnPaint)
                                          .On(WM_SETFOCUS, &CStaticUrl::OnFocusChanged)
                                          .On(WM_KILLFOCUS, &CStaticUrl::OnFocusChanged)
                                          .On(WM_KEYDOWN, &CStaticUrl::OnKeyDown)
                                          .On(WM_LBUTTONUP, &CStaticUrl::OnLButtonUp);
    return table;
}

void CStaticUrl::SetBackgroundFromImage(CBitmap* image, COLORREF textColour) {
    m_image = image;
    m_textColour = textColour;
    Invalidate(FALSE);
}

BOOL CStaticUrl::OnSetCursor() {
    SetCursor(Cursor::Hand);
    return TRUE;
}

void CStaticUrl::OnPaint() {
    CPaintDC dc(this);
    CRect client = GetClientRect(), place = client;
    // In the parent's coordinates the rectangle tells which part of the picture lies behind the
    // label: one at (30, 40) copies from (30, 40).
    MapWindowPoints(this, GetParent(), place);
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    if (m_image) picture.SelectObject(m_image);
    dc.BitBlt(0, 0, client.Width(), client.Height(), &picture, place.left, place.top);

    dc.SelectObject(GetFont());
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(m_textColour);
    dc.DrawText(GetWindowText(), &client, DT_SINGLELINE | DT_VCENTER | DT_CENTER);
    if (GetFocus() == this) dc.DrawFocusRect(client);
}

void CStaticUrl::OnFocusChanged() {
    // OnPaint draws the focus rectangle, so gaining and losing the focus both need a repaint.
    Invalidate(FALSE);
    Default();
}

void CStaticUrl::OnKeyDown(WPARAM key, LPARAM) {
    if (key == VK_SPACE) Click();
    Default();
}

void CStaticUrl::OnLButtonUp() {
    Click();
    Default();
}

void CStaticUrl::Click() {
    GetParent()->PostMessage(WM_STATICURL_CLICK, static_cast<WPARAM>(GetDlgCtrlID()));
}
