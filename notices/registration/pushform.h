/*
 * Gives the ids that tie the controls laid out by Form() to their handlers.
 */
#pragma once

#include "uibase/dialog/DialogForm.h"

namespace noticepush {

// The numbers hold for this form only: 25018 is CompanyName here but ChangeButton in noticepages.
enum Item {
    Everyone = 3000,
    OneCompany = 3001,
    OneUser = 3002,
    UserName = 3003,
    Urgent = 3004,
    Text = 5000,
    Day = 25006,
    KindFilter = 25007,
    Notices = 25008,
    Title = 25009,
    SearchButton = 25010,
    NextButton = 25011,
    Normal = 25015,
    Restart = 25016,
    RegisterButton = 25017,
    CompanyName = 25018,
    FindCompanyButton = 25019,
    ClearButton = 25020,
    FindUserButton = 25022,
    DeleteButton = 25023
};

const DialogForm& Form();

}  // namespace noticepush
