#pragma once

#include "commondlg/messages/MessageFilterBar.h"
#include "uibase/dialog/DialogForm.h"

// The window of the message lists.
namespace letterlist {

enum Item {
    SentGrid = 4073,
    ReservedGrid = 4074,
    ReceivedGrid = 4075,
    SentPages = 4077,
    ReservedPages = 4089,
    ReceivedPages = 4090,
    Tabs = 4001,
    SearchButton = 4067,
    CloseButton = 4072,
    SendAgainButton = 4076,
    CodesButton = 4091,
    ExportButton = 4147,
    Summary = 4150,
    CancelButton = 4591,
    Recipient = 4088
};
constexpr int grids[] = {SentGrid, ReservedGrid, ReceivedGrid}, pagers[] = {SentPages, ReservedPages, ReceivedPages};
constexpr MessageFilterBar::Controls filters{
    .choices = {{{4081, 4082}, {4083, 4084}, {4093, 4092}}}, .recipient = Recipient, .senderLabel = 4087, .sender = 4086};

const DialogForm& Form();

}  // namespace letterlist
