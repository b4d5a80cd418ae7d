/*
 * Chooses images by the screen's scale and measures a task bar at the left.
 */
#include "common/screen.h"

#include "platform/window/CWnd.h"

int GetScreenDpiPercent() {
    switch (GetScreenDpi()) {
        case 144: return 150;
        case 120: return 125;
        // Other scales, larger ones too, get the images for 100 percent.
        default: return 100;
    }
}

CString ImageForScreen(const char* name) {
    return ImageAtScale(GetScreenDpiPercent(), name);
}

CString ImageAtScale(int percent, const char* name) {
    return percent == 100 ? CString(name) : CString::Formatted("Img%d/%s", percent, name);
}

int GetLeftTaskbarWidth() {
    const int left = GetWorkArea(CPoint()).left;
    // The work area starts further right than its monitor only when something is docked there.
    return left > GetMonitorRect(CPoint()).left ? left : 0;
}
