#pragma once

#include "platform/inside/paint/theme.h"
#include "platform/inside/window/WindowClass.h"
#include "platform/paint/CDC.h"

// "Button": push buttons, check boxes, radio buttons and buttons that their owner draws.
class ButtonBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    DWORD Kind() const;
    bool IsCheck() const;
    bool IsRadio() const;

    void OnPaint();
    void PaintPush(CDC& dc) const;
    void PaintMark(CDC& dc) const;
    void AskOwnerToDraw(CDC& dc) const;
    ControlLook Look() const;
    LRESULT OnGetDlgCode() const;

    void Press(bool pressed);
    void Point(CPoint point);
    void Release(bool inside);
    void Click();
    void SetCheck(int check);
    void ClearOthersOfGroup();

    CWnd* m_window = nullptr;
    int m_check = 0;
    bool m_isHeld = false;     // the mouse button or the space bar went down on it
    bool m_isPressed = false;  // and it looks so
    bool m_isPointed = false;
};
