#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"
#include "uibase/messagebox/messages.h"

// The windows of the company's records: customers, calls, messages, memos. Each call opens one of its own.

extern "C" {

PELTA_EXPORT void DestroyFormbench();  // closes them all

}  // extern "C"
