#pragma once

#include "grid/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

#include <span>

class CFont;

// The smaller build of the grid, for short lists.
PELTA_EXPORT CWnd* CreateGridliteCtrl(CWnd* owner, int headRows, int columns);
PELTA_EXPORT int DestroyGridliteCtrl(CWnd* grid);

#define GRID(name) Grid##name
#include "grid/exports.h"
#undef GRID
