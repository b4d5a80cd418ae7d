#pragma once

#include "drawing/CMyImgBtn.h"
#include "platform/window/CWnd.h"

#include <deque>

// Buttons that their window draws itself, and to which it hands on its mouse messages. A button is clicked when the mouse goes down
// and up over it without leaving the window.
class ImageButtons {
public:
    static constexpr int none = -1;

    explicit ImageButtons(CWnd& window) : m_window(window) {}

    void Add(const CRect& place, const CString& normal, const CString& pressed, const CString& hovered);
    void SetImages(int button, const CString& normal, const CString& pressed, const CString& hovered);
    void Extend(int button, const CRect& place) { m_buttons[button].extension = place; }  // the words beside it can be clicked, too
    void Place(int button, const CRect& place) { m_buttons[button].face.rect = place; }
    const CRect& PlaceOf(int button) const { return m_buttons[button].face.rect; }
    void Clear();
    void Draw(CDC& dc) const;
    int At(CPoint point) const;

    void Move(CPoint point);
    void Press(CPoint point);
    int Release(CPoint point);  // the button that was clicked, or none
    void Leave();

private:
    struct Button {
        CMyImgSet images;
        CMyImgBtn face;
        CRect extension;
    };
    void Change(int& which, int button);

    CWnd& m_window;
    std::deque<Button> m_buttons;
    int m_pressed = none;
    int m_hovered = none;
    bool m_tracksPointer = false;
};
