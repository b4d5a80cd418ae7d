#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/RecordFields.h"

namespace sendernumbers {

enum Item {
    Number = 4097,
    Refusals = 4098,
    Customer = 4100,
    Registered = 4102,
    Kind = 4103,
    Searched = 4104,
    From = 4054,
    To = 4056,
    SearchButton = 4093,
    SaveButton = 4072,
    CancelButton = 4073,
    DeleteButton = 4074,
    Entries = 4109
};

const std::vector<RecordField>& Fields();
const DialogForm& Form();

}  // namespace sendernumbers
