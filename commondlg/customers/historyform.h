/*
 * Numbers the controls and columns of the calls page. Some numbers, such as 4059, 4080 and 4097,
 * also occur in card::Item, so look them up in the page's own window.
 */
#pragma once

#include "uibase/dialog/DialogForm.h"

// The controls of the page of a customer's calls.
namespace history {

enum Item {
    SearchLabel = 4060,
    From = 4061,
    Dash = 4062,
    To = 4063,
    SearchButton = 4067,
    Today = 4068,
    DayBack = 4069,
    DayOn = 4070,
    Pages = 4073,
    ThisMonth = 4078,
    MonthBack = 4079,
    MonthOn = 4080,
    Calls = 4050,
    Memo = 4059,
    MemoFrame = 4135,
    Direction = 4137,
    When = 4139,
    Number = 4141,
    ReserveButton = 4143,
    SaveButton = 4097,
    LeaveButton = 4591
};
enum Column { Kind, Begun, PhoneKind, PhoneNumber, Extension, Result, MemoText };

// A full page has six calls more than the grid has rows.
constexpr int pageSize = 14, visibleCalls = 8;

const DialogForm& Form();

}  // namespace history
