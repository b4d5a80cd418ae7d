#pragma once

#include "uibase/dialog/DialogForm.h"

namespace speeddial {

constexpr int customersOnPage = 15;

enum Item {
    Group = 4051,
    Searched = 4008,
    SearchButton = 4053,
    Customers = 4090,
    Pages = 4055,
    NewRows = 4092,
    AddRowsButton = 4075,
    Typed = 4091,
    TakeCustomersButton = 4064,
    TakeTypedButton = 4065
};

const DialogForm& Form();

}  // namespace speeddial
