#pragma once

#include "platform/inside/window/WindowClass.h"

constexpr UINT DM_GETDEFID = WM_USER, DM_SETDEFID = WM_USER + 1;

// What dialogs do beyond other windows: their background, the button that Enter presses, moving the focus (private to the layer).
class DialogBehavior : public WindowBehavior {
public:
    LRESULT Handle(CWnd& window, UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    void SetDefault(CWnd& window, int id);

    int m_default = 1;  // IDOK
};
