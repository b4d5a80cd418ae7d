#pragma once

#include "platform/paint/CDC.h"

#include <array>

// A skinned button without a window, drawn by the control that it belongs to.
class CESImgBtnObj {
public:
    enum State { Normal, Pressed, Hover, Disabled };

    explicit CESImgBtnObj(int id = -1, bool stretch = true) : m_id(id), m_stretch(stretch) {}
    virtual ~CESImgBtnObj();
    CESImgBtnObj(const CESImgBtnObj&) = delete;
    CESImgBtnObj& operator=(const CESImgBtnObj&) = delete;

    void LoadImages(const char* normal, const char* pressed, const char* hover, const char* disabled);
    CSize GetSize() const;  // of the normal image
    void Draw(CDC* dc, State state) const;

    int m_id;        // what the control calls it
    CRect m_rect;    // in the control's client area
    bool m_stretch;  // else at its natural size, in the middle of the rectangle's height

private:
    std::array<CBitmap*, 4> m_images{};
};
