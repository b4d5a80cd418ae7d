#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

class CounsellingTypes;

// A part of the statistics window with a button of its own. Its window is a child that lays itself out by WM_SIZE.
struct StatsSection {
    int button;
    const char* caption;
    CESBaseDlgEx& (*create)(CWnd& window, const CounsellingTypes& types);
};

const std::vector<StatsSection>& StatsSections();
