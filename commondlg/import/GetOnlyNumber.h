#pragma once

#include "platform/text/CString.h"

// The digits among the first so many bytes of a text. 0, out untouched: longer than any number.
int GetOnlyNumber(CString* out, const char* text, int length);
