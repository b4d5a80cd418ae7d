#pragma once

#include "platform/geometry.h"

// There is one panel for each program; it stays until the program ends.
void DestroyLampPanel();
void ShowLampPanelOptions();  // after they were changed
CRect PlaceOfLampPanel();     // empty while it isn't shown
