#include "uibase/dialog/mainwindow.h"

#include "platform/window/CWnd.h"
#include "store/process.h"

void AskMainWindow(MainFunction function, const void* data) {
    if (CWnd* main = GetMainFrame())
        main->SendMessage(WM_OPEN_FUNCTION, static_cast<WPARAM>(function), reinterpret_cast<LPARAM>(data));
}
