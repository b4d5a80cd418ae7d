#pragma once

#include "uibase/dialog/DialogForm.h"

// The window of the calls back that were asked for.
namespace callbacklist {

enum Column { AskedAt, DoneAt, Number, CustomerName, CompanyName, State, Line, DoneBy };

const DialogForm& Form();

}  // namespace callbacklist
