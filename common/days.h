#pragma once

#include "platform/system/localtime.h"
#include "platform/text/CString.h"

#include <optional>

// Days of the calendar. As text: yyyymmdd, as the date controls and the server write them.

std::optional<SYSTEMTIME> ReadDay(const CString& text);  // none: not a day from 1900 on
CString WriteDay(const SYSTEMTIME& day);
CString WriteMoment(const SYSTEMTIME& time);  // yyyymmddhhmmss
bool IsThisMonth(const CString& day);
CString WriteDayInWords(const SYSTEMTIME& day);  // 2024.01.15 (월)
SYSTEMTIME StepDay(const SYSTEMTIME& day, int days);
int DaysBetween(const SYSTEMTIME& from, const SYSTEMTIME& to);

// That many months later, or earlier.
SYSTEMTIME StepMonth(const SYSTEMTIME& day, int months);  // 31 January: the last day of February
SYSTEMTIME FirstOfMonth(const SYSTEMTIME& day, int months);
SYSTEMTIME LastOfMonth(const SYSTEMTIME& day, int months = 0);
