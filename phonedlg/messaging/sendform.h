#pragma once

#include "phonedlg/frame/CVOVarezBase.h"

// The controls of the window that sends messages.
namespace sendform {

enum Item {
    Points = 4052,
    Text = 4053,
    Counter = 4054,
    UsesPlaceholders = 4055,
    IsAdvertisement = 4056,
    ClearTextButton = 4057,
    RecipientCount = 4058,
    SearchButton = 4059,
    TemplateButton = 4060,
    SendButton = 4062,
    TextFrame = 4063,
    AddButton = 4064,
    ClearRecipientsButton = 4065,
    IsReserved = 4066,
    FailedButton = 4068,
    AttachButton = 4069,
    RemovePicturesButton = 4070,
    ChatButton = 4071,
    Progress = 4084,
    Pictures = 4102,
    Recipients = 4009,
    ReservedTime = 4026,
    Name = 4027,
    Number = 4028,
    Sender = 4029
};

const PhoneForm& Form();

}  // namespace sendform
