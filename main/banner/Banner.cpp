#include "main/banner/Banner.h"

#include "drawing/holders.h"
#include "platform/system/shell.h"
#include "store/users.h"
#include "transactions/TrRequest.h"
#include "uibase/requests/BannerAddress.h"

namespace {

constexpr TimerId frameTimer = 1;

}  // namespace

const MessageTable& Banner::Messages() const {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &Banner::OnPaint)
                                          .On(WM_TIMER, frameTimer, &Banner::OnNextFrame)
                                          .On(WM_SETCURSOR, &Banner::OnSetCursor)
                                          .On(WM_LBUTTONUP, &Banner::OnClick)
                                          .On(WM_SERVER_REPLY, 3, &Banner::OnAddress);
    return table;
}

bool Banner::Open(CWnd& dialog, const char* file) {
    m_frames = CBitmap::LoadFrames(file);
    return !m_frames.empty() && Create("", "", WS_CHILD | WS_VISIBLE, CRect(CPoint(), Size()), &dialog, 0);
}

CSize Banner::Size() const {
    BITMAP size;
    return !m_frames.empty() && m_frames.front().picture.GetBitmap(&size) ? CSize(size.bmWidth, size.bmHeight) : CSize();
}

void Banner::Animate(bool moves) {
    if (moves && m_frames.size() > 1)
        SetTimer(frameTimer, static_cast<UINT>(m_frames[m_shown].milliseconds));
    else
        KillTimer(frameTimer);
}

void Banner::OnNextFrame() {
    m_shown = (m_shown + 1) % m_frames.size();
    Invalidate(FALSE);
    Animate(true);
}

void Banner::OnPaint() {
    CPaintDC dc(this);
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    const Selected bitmap(picture, &m_frames[m_shown].picture);
    const CSize size = Size();
    dc.BitBlt(0, 0, size.cx, size.cy, &picture, 0, 0, SRCCOPY);
}

void Banner::AskForAddress() {
    BannerAddressRequest(CurrentUser(), m_hWnd).Send();
}

void Banner::OnAddress(const TrReply& reply) {
    m_address = ReadBannerAddress(reply, m_address);
}

void Banner::OnClick() {
    if (!m_address.IsEmpty()) OpenWebPage(m_address);
}

LRESULT Banner::OnSetCursor() {
    if (m_address.IsEmpty()) return Default();
    SetCursor(Cursor::Hand);
    return TRUE;
}
