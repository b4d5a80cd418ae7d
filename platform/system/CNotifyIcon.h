#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

#include <memory>

class CBitmap;

// A picture in the notification area. Its window gets the given message, posted, with the icon's id in wParam and in lParam what
// the mouse did: WM_LBUTTONUP, WM_LBUTTONDBLCLK, WM_RBUTTONUP, WM_MBUTTONUP.
class CNotifyIcon {
public:
    CNotifyIcon(HWND window, UINT id, UINT message);
    ~CNotifyIcon();

    static bool HasArea();  // whether this desktop shows such pictures

    void Show(const CBitmap& picture, const char* tip);  // again: changes them
    void ShowBalloon(const char* title, const char* text);

private:
    struct Parts;
    std::unique_ptr<Parts> m_parts;
};
