#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/GridForm.h"

namespace sharing {

enum Item {
    SearchButton = 4099,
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

// The operator's search for companies, in a frame from (x, y); the list takes the rest of it.
std::vector<FormControl> SearchControls(int x, int y, int cx, int cy, GridForm list);

}  // namespace sharing
