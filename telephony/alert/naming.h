#pragma once

#include "platform/text/CString.h"

CString TitleOf(const CString& line, const CString& knownTo);  // as the user wants to see lines named
