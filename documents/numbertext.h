#pragma once

#include "platform/text/CString.h"

CString NumberText(double number);  // whole numbers with all their digits
