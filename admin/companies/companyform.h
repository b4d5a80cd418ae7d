/*
 * Numbers the controls of the company panel that other code has to name, and gives access to its
 * record table and layout.
 */
#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/RecordFields.h"

// The panel of a company's data and its memo.
namespace companydata {

// The form also uses numbers that have no name here, such as 4077 to 4082 and 4085, so a new item
// must avoid those too.
enum Item {
    Id = 4093,
    Name = 4076,
    Representative = 4084,
    RepresentativeNumber = 4086,
    Points = 4083,
    ChargeButton = 4091,
    BranchName = 4097,
    ChooseButton = 4095,
    IsBranch = 4096,
    SalesPersonName = 4099,
    ConnectionAddress = 4114,
    StatisticsSite = 4111,
    NoStatistics = 4113,
    NewButton = 4071,
    SaveButton = 4092,
    RegistrationButton = 4101,
    ServicesButton = 4102,
    ViewSetting = 4106,
    Privacy = 4107,
    IndustriesButton = 4110,
    Memo = 4103,
    SaveMemoButton = 4105
};

const std::vector<RecordField>& Fields();
const DialogForm& Form();

}  // namespace companydata
