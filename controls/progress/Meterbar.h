#pragma once

#include "platform/export.h"
#include "platform/window/CWnd.h"

// Progress bars. A bar comes without a window: it gets one by subclassing a dialog item.

PELTA_EXPORT CWnd* CreateMeterbarCtrl(CWnd* owner);
PELTA_EXPORT int DestroyMeterbarCtrl(CWnd* progress);

PELTA_EXPORT void ProgressSetRange(CWnd* progress, int minimum, int maximum);
PELTA_EXPORT void ProgressSetPos(CWnd* progress, int position);  // held within the range
PELTA_EXPORT void ProgressSetControlFont(CWnd* progress, int points, const char* face);
