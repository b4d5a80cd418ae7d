#pragma once

#include "uibase/dialog/DialogForm.h"

// The window of a company's message credit.
namespace deposit {

enum Item {
    CompanyName = 4064,
    Paid = 4065,
    Credit = 4067,
    Tax = 4069,
    Deal = 4079,
    ShortPrice = 4078,
    LongPrice = 4081,
    PicturePrice = 4083,
    Month = 4084,
    ChargeButton = 4071,
    DeleteButton = 4072,
    EndButton = 4073,
    Payments = 4074
};

const DialogForm& Form();

}  // namespace deposit
