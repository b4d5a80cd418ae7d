#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/RecordFields.h"

// The window of a company's business registrations.
namespace registration {

enum Item {
    Kind = 4118,
    BusinessNumber = 4120,
    Name = 4122,
    Representative = 4124,
    Opened = 4126,
    Address = 4130,
    AddressRest = 4131,
    HeadOffice = 4133,
    HeadOfficeRest = 4134,
    Issued = 4143,
    NewButton = 4159,
    SaveButton = 4071,
    FirstEmail = 4149,
    SaveContactsButton = 4160,
    StatisticsName = 4174,
    StatisticsRepresentative = 4175,
    IndustryGroup = 4162,
    Industry = 4163,
    IndustryButton = 4169,
    StatisticsReason = 4167,
    SaveStatisticsButton = 4173,
    DeleteButton = 4161,
    History = 4074
};

const std::vector<RecordField>& Fields();
const std::vector<RecordField>& ContactFields();
const std::vector<RecordField>& StatisticsFields();
const DialogForm& Form();

}  // namespace registration
