#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

#include <string>

constexpr UINT CF_TEXT = 1;
UINT RegisterClipboardFormat(const char* name);  // the same number in all of the user's programs

void SetClipboardText(const char* text);
CString GetClipboardText();
bool IsClipboardFormatAvailable(UINT format);

// Bytes under a registered format. Setting empties the clipboard first.
void SetClipboardData(UINT format, std::string bytes);
std::string GetClipboardData(UINT format);
