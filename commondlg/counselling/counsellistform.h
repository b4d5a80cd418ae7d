#pragma once

#include "transactions/TrRow.h"
#include "uibase/dialog/DialogForm.h"

// The window of the talks with customers.
namespace counsellist {

enum Item {
    UserName = 4052,
    CustomerName,
    Text = 4059,
    DeleteButton = 4072,
    When = 4082,
    SaveButton = 4097,
    Division = 4138,
    Title = 4142,
    Direction = 4166,
    Type = 4175,
    SearchField = 4180,
    FirstLevel = 4182,  // the next two numbers are the levels below
    User = 4185,
    SearchText
};
enum Column {
    Begun,
    DivisionColumn,
    DirectionColumn,
    TypeColumn,
    FirstLevelColumn,
    CustomerColumn = 7,
    TitleColumn,
    UserColumn,
    columns
};

const DialogForm& Form();

}  // namespace counsellist
