#pragma once

#include "settings/options/OptionButtons.h"
#include "uibase/dialog/DialogForm.h"

// The page of the basic settings.
namespace basicsettings {

enum Item {
    CallSeconds = 4019,
    FirstCallPopup = 4023,  // of one's own calls, of all, of chosen lines
    ChosenLines = 4025,
    LinesButton = 4028,
    MessageSeconds = 4036,
    StartsAlone = 4042,
    LogsInAlone = 4044,
    SaveButton = 4048,
    StaysAwake = 4067
};

const DialogForm& Form();
std::vector<OptionChoice> BasicChoices();      // of tr2007
std::vector<OptionChoice> PopupChoices();      // of tr3036
std::vector<OptionChoice> MainUsersChoices();  // which hold for all lines

}  // namespace basicsettings
