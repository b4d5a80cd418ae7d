#pragma once

#include "uibase/dialog/DialogForm.h"

namespace sharing {

enum Item {
    CompanyName = 4050,
    CompanyLines = 4059,
    Partners = 4061,
    SharedLines = 4062,
    ShareButton = 4190,
    UnshareButton = 4116,
    AddPartnerButton = 4063,
    DeletePartnerButton = 4064,
    SaveButton = 4029
};

const DialogForm& Form(bool isOperator);

}  // namespace sharing
