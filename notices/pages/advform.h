/*
 * Gives the ids that tie the controls laid out by Form() to the code that handles them.
 */
#pragma once

#include "uibase/dialog/DialogForm.h"

namespace noticepages {

enum Item {
    From = 3007,
    To = 3008,
    PreviewFrame = 3009,
    Progress = 3010,
    // Form() places no control with this id.
    View = 3012,
    Day = 25006,
    Notices = 25008,
    Title = 25009,
    SearchButton = 25010,
    NextButton = 25011,
    Link = 25012,
    RegisterButton = 25017,
    ChangeButton = 25018,
    DeleteButton = 25019,
    ClearButton = 25020,
    FileButton = 25023
};

const DialogForm& Form();

}  // namespace noticepages
