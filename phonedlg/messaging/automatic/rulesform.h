#pragma once

#include "uibase/dialog/DialogForm.h"

// The controls that the settings of all automatic messages have.
namespace rulesform {

enum Item {
    SaveButton = 4029,
    DeleteButton = 4030,
    OwnerNumber = 4061,
    SendsAtOnce = 4068,
    AsksFirst = 4069,
    UserId = 4080,
    From = 4083,
    To = 4085,
    DailyLimit = 4090,
    Sender = 4105
};

constexpr int weekdays[] = {4075, 4076, 4077, 4078, 4079, 4019, 4081};

// Add controls to a form from y on, and return where the next row begins.
int AddOwner(std::vector<FormControl>& controls, int x, int y);
int AddRules(std::vector<FormControl>& controls, int x, int y);

}  // namespace rulesform
