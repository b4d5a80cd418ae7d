#include "controls/tab/Pagerow.h"

// A library with a screen that a tab can show.
extern "C" PELTA_EXPORT CWnd* CreateESXScreen(const TabPageSetup& setup) {
    auto* page = new CWnd;
    page->Create("", setup.screen, WS_CHILD, setup.place, setup.row, 1);
    return page;
}
