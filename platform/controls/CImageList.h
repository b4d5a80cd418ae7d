#pragma once

#include "platform/paint/CDC.h"

#include <vector>

// Pictures of one size, and the picture that follows the pointer while something is dragged.
class CImageList {
public:
    BOOL Create(int width, int height);
    void DeleteImageList();
    int Add(const CBitmap* bitmap,
            COLORREF transparent = CLR_NONE);  // cut into pictures of the list's width; the first one's index
    int GetImageCount() const;
    CSize GetImageSize() const;
    void Draw(CDC& dc, int image, POINT place) const;

    BOOL BeginDrag(int image, CPoint hotSpot);
    static BOOL DragEnter(CWnd* lockWindow, CPoint place);
    static BOOL DragMove(CPoint place);
    static BOOL DragShowNolock(BOOL show);
    static BOOL DragLeave(CWnd* lockWindow);
    static void EndDrag();

private:
    CSize m_size;
    std::vector<std::shared_ptr<CBitmap>> m_images;
    std::vector<COLORREF> m_transparent;
};
