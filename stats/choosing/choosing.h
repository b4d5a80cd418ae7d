#pragma once

#include "stats/condition/StatsCondition.h"

#include <functional>

class CWnd;

// For whom the targets are chosen, which ones were until now, and who hears of the new ones.
struct TargetChoice {
    CWnd& page;
    std::vector<StatsTarget> chosen;
    std::function<void(std::vector<StatsTarget>)> take;
};

// Lets the user choose whose calls a page of the statistics counts. The window opens once for a page, and closes with it.
void ChooseTargets(CountedBy by, const TargetChoice& choice);
void ChooseAmongLines(const TargetChoice& choice);  // users, by the company's lines in place of its departments
