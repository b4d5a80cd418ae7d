#pragma once

#include "stats/condition/StatsCondition.h"

#include <functional>

class CWnd;

// Lets the user choose whose calls a page of the statistics counts. There is one such window for a page, and it closes with it.
void ChooseTargets(CountedBy by, CWnd& page, const std::vector<StatsTarget>& chosen,
                   std::function<void(std::vector<StatsTarget>)> take);
