#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/RecordFields.h"

// The window of the add-on services that a company has bought.
namespace boughtservices {

enum Item {
    Registered = 4177,
    Line = 4179,
    SoldService = 4181,
    Price = 4183,
    Quantity = 4184,
    Supply = 4186,
    Total = 4188,
    Length = 4190,
    Unit = 4192,
    Start = 4194,
    End = 4195,
    Stop = 4196,
    Payment = 4197,
    Paid = 4202,
    Invoiced = 4204,
    NewButton = 4159,
    SaveButton = 4071,
    DeleteButton = 4161,
    RenewButton = 4175,
    Services = 4074
};

const std::vector<RecordField>& BusinessFields();
const std::vector<RecordField>& Fields();
const DialogForm& Form();

}  // namespace boughtservices
