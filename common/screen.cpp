#include "common/screen.h"

#include "platform/window/CWnd.h"

int GetScreenDpiPercent() {
    switch (GetScreenDpi()) {
        case 144: return 150;
        case 120: return 125;
        default: return 100;
    }
}

CString ImageForScreen(const char* name) {
    const int percent = GetScreenDpiPercent();
    return percent == 100 ? CString(name) : CString::Formatted("Img%d/%s", percent, name);
}
