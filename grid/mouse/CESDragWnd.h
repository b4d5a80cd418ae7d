#pragma once

#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"

// The label that follows the pointer while a head cell is dragged.
class CESDragWnd : public CWnd {
public:
    using CWnd::Create;
    BOOL Create(CFont* font, const CRect& place, const CString& text, COLORREF back, COLORREF fore);
    void FollowTo(CPoint topCentre);

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void OnPaint();

    CFont* m_font = nullptr;
    CString m_text;
    COLORREF m_back = 0;
    COLORREF m_fore = 0;
};
