#pragma once

#include "platform/geometry.h"

#include <optional>

class AlertWindow;

// Where pop-ups stand on the main window's screen.
enum class AlertPlace { RightBottom, LeftBottom, RightTop, LeftTop, Centre, MiddleBottom };

CPoint PlaceOfAlert(AlertPlace place, CSize size);  // over whatever is there
// Beside the pop-ups of calls and messages that are there. None: the screen is full.
std::optional<CPoint> FreePlaceOfAlert(AlertPlace place, const AlertWindow& alert);
