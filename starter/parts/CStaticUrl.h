#pragma once

#include "platform/controls/standard.h"

class CBitmap;

constexpr UINT WM_STATICURL_CLICK = 0x82AA;  // posted to the parent; wParam: the label's id

// A line of text that stands on its parent's picture and can be clicked, with the keyboard as well.
class CStaticUrl : public CStatic {
public:
    void SetBackgroundFromImage(CBitmap* image, COLORREF textColour);

protected:
    const MessageTable& Messages() const override;

private:
    LRESULT OnNcHitTest(CPoint) { return HTCLIENT; }
    BOOL OnSetCursor();
    void OnPaint();
    void OnFocusChanged();
    void OnKeyDown(WPARAM key, LPARAM);
    void OnLButtonUp();
    void Click();

    CBitmap* m_image = nullptr;
    COLORREF m_textColour = 0;
};
