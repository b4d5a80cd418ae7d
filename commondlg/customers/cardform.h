#pragma once

#include "uibase/dialog/DialogForm.h"

// The controls of the customer's card.
namespace card {

enum Item {
    Tabs = 4001,
    CompanyMemo = 4059,
    DeleteButton = 4072,
    CallPlace = 4074,
    NumbersPlace = 4075,
    FirstOwnLabel = 4080,  // the label of the user's first own item; its field is the next number, then comes the next item
    SaveButton = 4097,
    CallPhoneButton = 4102,
    CallMobileButton = 4103,
    MessageButton = 4104,
    Name = 4105,
    CustomerGroup = 4106,
    Phone = 4107,
    Mobile = 4108,
    Address1 = 4110,
    Address2 = 4111,
    Address3 = 4112,
    Fax = 4119,
    Email = 4120,
    CompanyName = 4121,
    Department = 4122,
    JobTitle = 4123,
    Registered = 4124,
    FirstTemplate = 4127,
    SecondTemplate = 4128,
    OwnText = 4129,
    Refuses = 4130,
    RefusedSince = 4131,
    HistoryPlace = 4134,
    TalksPlace = 4135,
    CloseButton = 4591
};

constexpr int OwnLabel(int value) {
    return FirstOwnLabel + 2 * value;
}
constexpr int OwnField(int value) {
    return OwnLabel(value) + 1;
}

const DialogForm& Form();

}  // namespace card
