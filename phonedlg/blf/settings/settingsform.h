#pragma once

#include "uibase/dialog/DialogForm.h"

namespace lampsettings {

enum Item {
    OpensLines = 4116,
    OpensKeys = 4117,
    StaysHidden = 4124,
    DoubleClick = 4118,
    OneClick,
    OneClickAndMenu,
    OnTop = 4126,
    FirstLink = 4128,  // as LampOptions has them
    ForOwnCalls = FirstLink,
    ForAllCalls,
    LampsInRow = 4134,
    AsWindow,
    AsRow,
    AsColumn,
    MostLamps = 4139,
    Tabs = 4121,
    SaveButton = 4029,

    LinesButton = 5001,
    SharedButton,
    HandBackButton,
    KeysButton = 5101,
    KeyCalls,
    KeyWrites,
    KeyAsks,
    Minutes = 5201,
    SharingButton,
    ReasonsButton
};

// The items that belong to a tab.
enum Tab { LinesTab, KeysTab, CompanyTab };
const std::vector<int>& ItemsOf(Tab tab);

const DialogForm& Form();

}  // namespace lampsettings
