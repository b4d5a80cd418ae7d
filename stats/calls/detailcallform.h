#pragma once

#include "uibase/dialog/DialogForm.h"
#include "uibase/dialog/GridForm.h"

class CounsellingTypes;

namespace detailcalls {

constexpr int pageSize = 15;
constexpr const char* byNumber = "3";  // of what is searched in

const DialogForm& Form();
GridForm List(const CounsellingTypes& types);

}  // namespace detailcalls
