#pragma once

#include "platform/geometry.h"
#include "platform/text/CString.h"

#include <optional>

class AlertWindow;
class CWnd;

// Where windows stand on the main window's screen: pop-ups leave the buttons of other windows free, and these open clear of
// pop-ups and busy lamps, as far as there is room.

enum class AlertPlace { RightBottom, LeftBottom, RightTop, LeftTop, Centre, MiddleBottom };
AlertPlace PlaceOfCalls(const CString& userId);  // as the user has chosen it
CRect PlaceOfNextCall();                         // if nothing stands there

// Where the screen is full, pop-ups that matter less are closed.
CPoint MakeRoomForAlert(AlertPlace place, const AlertWindow& alert);
std::optional<CPoint> PlaceBesideButtons(AlertPlace place, const AlertWindow& alert);
void RaiseAlerts(const CWnd& window);     // over one that has come to the front
void UncoverButtons(const CWnd& window);  // the same, but pop-ups step aside where something is pressed

constexpr const char* lampPanelClass = "LampPanel";
constexpr int mainMenuButton = 1003;
void StandClear(CWnd& window);  // as near as possible to where it stands
