#pragma once

#include "drawing/CMyImgSet.h"

// A small skinned button without a window, drawn by the control that it belongs to.
class CESImgBtnObj {
public:
    enum State { Normal, Pressed, Hover, Disabled };

    explicit CESImgBtnObj(int id = -1, bool stretch = true) : m_id(id), m_stretch(stretch) {}
    void LoadImages(const CWnd& control, const char* normal, const char* pressed, const char* hover, const char* disabled);
    CSize GetSize() const;                  // of the normal picture
    void Draw(CDC& dc, State state) const;  // nothing when the state has no picture

    int m_id;        // what the control calls it
    CRect m_rect;    // in the control's client area
    bool m_stretch;  // false: drawn at its natural size, in the middle of the rectangle's height

private:
    CMyImgSet m_images;
};
