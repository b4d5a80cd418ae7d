#include "platform/inside/controls/DragImage.h"

#include "platform/inside/paint/objects.h"
#include "platform/inside/paint/outlines.h"

const MessageTable& DragImage::Messages() const {
    static const MessageTable table = MessageTable().On(WM_PAINT, &DragImage::OnPaint);
    return table;
}

DragImage::DragImage(std::shared_ptr<CBitmap> picture, COLORREF transparent, CPoint hotSpot)
    : m_picture(std::move(picture)), m_hotSpot(hotSpot) {
    constexpr DWORD floating = WS_EX_TOOLWINDOW | WS_EX_TOPMOST | WS_EX_NOACTIVATE | WS_EX_TRANSPARENT;
    const QImage& image = *PictureOf(m_picture.get());
    CreateEx(floating, "DragImage", "", WS_POPUP | WS_DISABLED, RectOf(image.rect()), nullptr);
    if (transparent == CLR_NONE) return;
    const RegionHolder shape(ShapeOf(image, PixelOf(transparent)));
    SetWindowRgn(&shape, FALSE);
}

void DragImage::Enter(CWnd* window, CPoint place) {
    m_over = window ? window->m_hWnd : nullptr;
    Move(place);
    Show(true);
}

void DragImage::Move(CPoint place) {
    if (const CWnd* over = m_over ? FromHandle(m_over) : nullptr) over->ClientToScreen(place);
    SetWindowPos(nullptr, place.x - m_hotSpot.x, place.y - m_hotSpot.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}

void DragImage::Show(bool show) {
    ShowWindow(show ? SW_SHOWNA : SW_HIDE);
}

void DragImage::OnPaint() {
    CPaintDC dc(this);
    CDC source;
    source.CreateCompatibleDC(&dc);
    source.SelectObject(m_picture.get());
    const CRect client = GetClientRect();
    dc.BitBlt(0, 0, client.Width(), client.Height(), &source, 0, 0);
}
