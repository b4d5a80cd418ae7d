#pragma once

#include "uibase/dialog/DialogForm.h"

// The window of the organisation chart.
namespace chart {

enum Item { Tree = 4104, DepartmentName = 4077, Members = 4074, DutiesButton = 4078, AddButton = 4075, DeleteButton = 4105 };
enum Column { Name = 1, Duty = 3, Mobile = 4, UserKey = 7 };
enum Command { Rename = 1, Add = 2, Delete = 3 };  // of the tree's menu

const DialogForm& Form();

}  // namespace chart
