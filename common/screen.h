#pragma once

#include "platform/export.h"
#include "platform/text/CString.h"

int GetScreenDpiPercent();  // 100, 125 or 150

CString ImageForScreen(const char* name);  // the image file in the folder for this display's scale: "Img125/..."
CString ImageAtScale(int percent, const char* name);

// The right edge of a task bar that stands at the screen's left edge; 0: there is none. Other programs call it by name.
extern "C" PELTA_EXPORT int GetLeftTaskbarWidth();
