#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/PeriodBar.h"

// The window of the add-on services.
namespace services {

enum Item {
    DateKind = 4181,
    Customer = 4066,
    Line = 4172,
    ServiceKind = 4067,
    Payment = 4069,
    Invoiced = 4071,
    SearchButton = 4153,
    RenewButton = 4155,
    ForAllButton = 4088,
    EditButton = 4154,
    Totals = 4150,
    Registrations = 4180,
    SelectedService = 4190,
    Business = 4191,
    Contacts = 4192
};
constexpr PeriodControls period{
    .dayBack = 4169, .today = 4168, .dayOn = 4167, .monthBack = 4166, .thisMonth = 4165, .monthOn = 4164};

enum Column { Chosen = 0, ServiceName = 4, StopDate = 13, PaymentKind, PaidDate, InvoiceDate };

const DialogForm& Form();

}  // namespace services
