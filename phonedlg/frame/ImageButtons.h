#pragma once

#include "drawing/CMyImgBtn.h"
#include "platform/window/CWnd.h"

#include <deque>

// Buttons that their window draws itself. Its mouse messages come here; a click counts when the button goes down and up over the
// same one without leaving the window.
class ImageButtons {
public:
    static constexpr int none = -1;

    explicit ImageButtons(CWnd& window) : m_window(window) {}

    void Add(const CRect& place, const CString& normal, const CString& pressed, const CString& hovered);
    void SetImages(int button, const CString& normal, const CString& pressed, const CString& hovered);
    void Extend(int button, const CRect& place) { m_buttons[button].extension = place; }  // by its words
    void Place(int button, const CRect& place) { m_buttons[button].face.rect = place; }
    const CRect& PlaceOf(int button) const { return m_buttons[button].face.rect; }
    void Clear();
    void Draw(CDC& dc) const;
    int At(CPoint point) const;

    void Move(CPoint point);
    void Press(CPoint point);
    int Release(CPoint point);  // the clicked one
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
