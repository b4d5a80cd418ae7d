#pragma once

#include "drawing/CMyImgSet.h"

// A button without a window: its owner says where and how, draws it and hears the mouse.
class CMyImgBtn {
public:
    enum State { Normal, Down, Hover, Disabled, FirstExtra, SecondExtra };

    void Draw(CDC& dc, int state) const;  // disabled, whatever the state, unless enabled
    void SetImages(const CMyImgSet& images);

    CRect rect;
    int index = 0;  // the owner's number for it
    bool enabled = true;
    bool imageMode = false;  // true: a picture for each state; false: a flat face
    std::array<CBitmap*, 6> images{};

    CString caption;
    CFont* font = nullptr;
    COLORREF textColour = 0xFFFFFF;
    bool twoLines = false;             // the caption, split after two Korean or four Latin characters
    bool twoLinesInOwnColour = false;  // false: in the face's colour
    bool shiftWhenPressed = false;
    bool dropDown = false;  // a small triangle on the right

private:
    void DrawFace(CDC& dc, State state) const;
    void DrawCaption(CDC& dc, State state, COLORREF faceColour) const;
    void DrawTwoLineCaption(CDC& dc, CRect place) const;
    void DrawFrame(CDC& dc, bool framed, bool sunken) const;
    void DrawImage(CDC& dc, State state) const;
};
