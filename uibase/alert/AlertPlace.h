#pragma once

#include "platform/geometry.h"

// Where pop-ups stand on the main window's screen.
enum class AlertPlace { RightBottom, LeftBottom, RightTop, LeftTop, Centre, MiddleBottom };

// Behind others there, which have taken so much of the height.
CPoint PlaceOfAlert(AlertPlace place, CSize size, int taken);
int AlertDistance();  // between two, and to the screen's edge

CPoint FreePlaceOfAlert(AlertPlace place, CSize size);  // beside whatever pop-up is there
