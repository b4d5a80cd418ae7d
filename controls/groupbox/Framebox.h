#pragma once

#include "platform/export.h"
#include "platform/window/CWnd.h"

// Frames with a caption around a group of controls. A frame comes without a window: it gets one by subclassing a dialog item.

PELTA_EXPORT CWnd* CreateESGroupCtrl(CWnd* owner);
PELTA_EXPORT int DestroyESGroupCtrl(CWnd* group);

PELTA_EXPORT void GroupSetControlFont(CWnd* group, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void GroupSetGroupCation(CWnd* group, const char* caption, int redraw);
