#pragma once

#include "settings/options/OptionButtons.h"
#include "uibase/dialog/DialogForm.h"

// The page of the advanced settings.
namespace advancedsettings {

enum Item {
    SeesOwnCallsOnly = 4034,
    ByHand = 4037,
    FolderButton = 4042,
    Folder,
    HasSeveralLines = 4045,
    SaveButton = 4050,
    DirectionName = 4068,
    InFolder = 4071,
    OnServer,
    WholeCalls = 4105,
    PartsOfCalls,
    Direction
};

const DialogForm& Form();
std::vector<OptionChoice> RecordingChoices();  // of tr3036
void OpenFeature(int button);                  // nothing: it is another button

}  // namespace advancedsettings
