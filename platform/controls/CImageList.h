#pragma once

#include "platform/paint/CDC.h"

#include <vector>

// Pictures of one size, and the picture that follows the pointer while something is dragged.
class CImageList {
public:
    BOOL Create(int width, int height);
    void DeleteImageList();
    // Cut into pictures of the list's width (a narrower bitmap is one picture); the first one's index.
    int Add(const CBitmap* bitmap, COLORREF transparent = CLR_NONE);
    int GetImageCount() const { return static_cast<int>(m_pictures.size()); }
    CSize GetImageSize() const { return m_size; }
    void Draw(CDC& dc, int image, POINT place) const;

    // The picture is moved by its hot spot. Places are the locked window's; none: the screen's.
    BOOL BeginDrag(int image, CPoint hotSpot);
    static BOOL DragEnter(CWnd* lockWindow, CPoint place);
    static BOOL DragMove(CPoint place);
    static BOOL DragShowNolock(BOOL show);
    static BOOL DragLeave(CWnd* lockWindow);
    static void EndDrag();

private:
    struct Picture {
        std::shared_ptr<CBitmap> bitmap;
        COLORREF transparent;
    };
    CSize m_size;
    std::vector<Picture> m_pictures;
};
