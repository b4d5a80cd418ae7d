#pragma once

#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"

// The picture under the pointer while something is dragged (private to the layer): a window that no input reaches.
class DragImage : public CWnd {
public:
    DragImage(std::shared_ptr<CBitmap> picture, COLORREF transparent, CPoint hotSpot);

    void Enter(CWnd* window, CPoint place);  // places are this window's from now on; none: the screen's
    void Move(CPoint place);
    void Show(bool show);

private:
    const MessageTable& Messages() const override;
    void OnPaint();

    std::shared_ptr<CBitmap> m_picture;
    CPoint m_hotSpot;
    HWND m_over = nullptr;
};
