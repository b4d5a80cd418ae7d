#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A dialog as the system has them, with every control in every state.
class ControlsPage : public CESBaseDlgEx {
public:
    ControlsPage();

protected:
    BOOL OnInitDialog() override;
};
