#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Of the windows that list the company's records.
constexpr CaptionLook listCaption{.border = 2, .weight = FW_BOLD};
