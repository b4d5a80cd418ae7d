#pragma once

#include "platform/system/localtime.h"
#include "platform/text/CString.h"

#include <optional>

// Days as the date controls keep them: yyyymmdd.
std::optional<SYSTEMTIME> ReadDay(const CString& text);  // none: not a day from 1900 on
CString WriteDay(const SYSTEMTIME& day);
CString WriteDayInWords(const SYSTEMTIME& day);  // 2024.01.15 (월)
SYSTEMTIME StepDay(const SYSTEMTIME& day, int days);
