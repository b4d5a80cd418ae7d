#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"

class CWnd;

// The windows of the phone: calls, busy lamps, messages.

extern "C" {

PELTA_EXPORT int DestroyVOVarez();  // closes them all

// Calls somebody back who asked for it. request: his row of tr3020, copied. The list hears by WM_OPEN_FUNCTION what became of it.
PELTA_EXPORT int ShowCallbackDlg(CWnd* list, const char* request);

}  // extern "C"
