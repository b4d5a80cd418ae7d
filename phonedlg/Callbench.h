#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"

// The windows of the phone: calls, busy lamps, messages.

extern "C" {

PELTA_EXPORT int DestroyVOVarez();  // closes them all

}  // extern "C"
