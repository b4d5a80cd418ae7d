#pragma once

#include "uibase/dialog/DialogForm.h"

// The controls of the chat window.
namespace chatform {

enum Item {
    Peer = 4009,
    Contacts = 4010,
    Number = 4028,
    Sender = 4029,
    Points = 4052,
    Text = 4053,
    Counter = 4054,
    IsAdvertisement = 4056,
    ClearTextButton = 4057,
    SearchButton = 4059,
    TemplateButton = 4061,
    SendButton = 4062,
    TextFrame = 4063,
    AddButton = 4064,
    OlderButton = 4065,
    GroupButton = 4066,
    AttachButton = 4069,
    RemovePicturesButton = 4070,
    Pictures = 4102,
    Balloons = 4110
};

const DialogForm& Form();

}  // namespace chatform
