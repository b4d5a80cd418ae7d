#pragma once

#include "platform/text/CString.h"

int GetScreenDpiPercent();  // 100, 125 or 150

CString ImageForScreen(const char* name);  // the image file in the folder for this display's scale: "Img125/..."
