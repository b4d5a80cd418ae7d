#pragma once

#include "uibase/dialog/DialogForm.h"

// The window that decides who sees whose calls and messages.
namespace permissions {

enum Item {
    Users = 4074,
    Settings = 4072,
    Forbidden = 4088,
    Permitted = 4089,
    ForbiddenCount = 4068,
    PermittedCount = 4069,
    Total = 4070,
    PermitButton = 4190,
    ForbidButton = 4191,
    SaveButton = 4192,
    EndButton = 4073
};

const DialogForm& Form();

}  // namespace permissions
