#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/GridForm.h"

class CounsellingTypes;

namespace detailcalls {

constexpr int pageSize = 15;

const DialogForm& Form();
GridForm List(const CounsellingTypes& types);

}  // namespace detailcalls
