#pragma once

#include "platform/geometry.h"

class CWnd;

// How small the user can make a top-level window, with its frame.
void SetSmallestSize(const CWnd& window, CSize size);
