#pragma once

#include "uibase/dialog/GrowingItems.h"

// A large window where the screen is small: its list does without what the screen lacks, and what stands above in the right half
// comes closer, unless it is said otherwise.
void FitAroundList(CWnd& dialog, int list, const std::vector<ItemGrowth>& otherwise = {});
