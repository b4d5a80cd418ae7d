#include "phonedlg/frame/ImageButtons.h"

#include <utility>

void ImageButtons::Add(const CRect& place, const CString& normal, const CString& pressed, const CString& hovered) {
    Button& button = m_buttons.emplace_back();
    button.face.index = static_cast<int>(m_buttons.size()) - 1;
    button.face.rect = place;
    SetImages(button.face.index, normal, pressed, hovered);
}

void ImageButtons::SetImages(int which, const CString& normal, const CString& pressed, const CString& hovered) {
    Button& button = m_buttons[which];
    button.images.LoadButtonImages(normal, pressed, hovered, "");
    button.face.SetImages(button.images);
    m_window.InvalidateRect(&button.face.rect);
}

void ImageButtons::Clear() {
    m_buttons.clear();
    m_pressed = m_hovered = none;
}

void ImageButtons::Draw(CDC& dc) const {
    for (const Button& button : m_buttons) {
        const bool isHovered = button.face.index == m_hovered, isPressed = button.face.index == m_pressed;
        button.face.Draw(dc, !isHovered ? CMyImgBtn::Normal : isPressed ? CMyImgBtn::Down : CMyImgBtn::Hover);
    }
}

int ImageButtons::At(CPoint point) const {
    for (const Button& button : m_buttons)
        if (button.face.rect.PtInRect(point) || button.extension.PtInRect(point)) return button.face.index;
    return none;
}

void ImageButtons::Change(int& which, int button) {
    for (const int changed : {std::exchange(which, button), button})
        if (changed != none) m_window.InvalidateRect(&m_buttons[changed].face.rect);
}

void ImageButtons::Move(CPoint point) {
    if (!m_tracksPointer) m_tracksPointer = m_window.TrackMouseEvent(TME_LEAVE);
    if (const int button = At(point); button != m_hovered) Change(m_hovered, button);
}

void ImageButtons::Press(CPoint point) {
    Change(m_pressed, At(point));
}

int ImageButtons::Release(CPoint point) {
    const int pressed = m_pressed;
    Change(m_pressed, none);
    return At(point) == pressed ? pressed : none;
}

void ImageButtons::Leave() {
    m_tracksPointer = false;
    Change(m_pressed, none);
    Change(m_hovered, none);
}
