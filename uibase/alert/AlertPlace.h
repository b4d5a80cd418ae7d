#pragma once

#include "platform/geometry.h"
#include "platform/text/CString.h"

class AlertWindow;
class CWnd;

// Where pop-ups stand on the main window's screen.
enum class AlertPlace { RightBottom, LeftBottom, RightTop, LeftTop, Centre, MiddleBottom };

AlertPlace PlaceOfCalls(const CString& userId);  // as the user has chosen it
CRect RoomBesideCalls();                         // of that screen, for windows that calls open

constexpr UINT WM_ALERTS_CHANGED = 0xA565;             // posted to the open windows: a pop-up has come or gone
int CoveredByAlerts(const CWnd& window, int height);   // of its right end, as far down; in pixels
CRect ClearOfAlerts(const CWnd& window, CRect place);  // beside those that would cover it, if there is room
void RaiseAlerts(const CWnd& window);                  // over one that has come to the front

// Beside the pop-ups of calls and messages that are there. Where the screen is full, those that matter less are closed.
CPoint MakeRoomForAlert(AlertPlace place, const AlertWindow& alert);
