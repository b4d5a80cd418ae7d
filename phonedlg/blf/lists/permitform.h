#pragma once

#include "uibase/dialog/DialogForm.h"

namespace permittedlines {

enum Item { CompanyLabel = 4116, Company = 4031, BlockedLines = 4088, Ticked = 4067, BlockedCount = 4068, PermitButton = 4064 };

const DialogForm& Form();

}  // namespace permittedlines
