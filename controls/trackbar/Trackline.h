#pragma once

#include "platform/export.h"
#include "platform/window/CWnd.h"

// Lines on which the user moves a thumb: the position in a recording, the volume. From 0 to a highest value. A line comes without a
// window: it gets one by subclassing a dialog item.

// To the parent, while the user moves the thumb and when it is let go. wParam: the control's id, lParam: the position.
constexpr UINT WM_TRACK_MOVE = 0x9670;
constexpr UINT WM_TRACK_DROP = 0x9671;

PELTA_EXPORT CWnd* CreateTracklineCtrl(CWnd* owner);
PELTA_EXPORT int DestroyTracklineCtrl(CWnd* line);

PELTA_EXPORT void TrackSetRange(CWnd* line, int highest);
PELTA_EXPORT void TrackSetPos(CWnd* line, int position);  // not while the user holds the thumb
PELTA_EXPORT int TrackGetPos(CWnd* line);
