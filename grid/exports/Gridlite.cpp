/*
 * Makes and destroys the Gridlite control, which is a CGridworkCtrl.
 */
#include "grid/exports/grid.h"

CWnd* CreateGridliteCtrl(CWnd* owner, int headRows, int columns) {
    return new CGridworkCtrl(owner, headRows, columns);
}

int DestroyGridliteCtrl(CWnd* grid) {
    delete grid;
    return 1;
}
