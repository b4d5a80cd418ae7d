#pragma once

// The exports are compiled for each library under its own names.
#ifdef GRIDLITE
#include "grid/Gridlite.h"
#define GRID(name) Grid##name
#else
#include "grid/Gridwork.h"
#define GRID(name) Gridwork##name
#endif
