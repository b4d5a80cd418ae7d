#pragma once

#include "platform/geometry.h"

CPoint PlaceOnScreen(const CRect& window);  // where all of it can be seen, as near as possible
