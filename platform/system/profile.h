#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

// Settings files: [sections] with lines of key=value. Names match in any letter case; blanks around a value and quotation marks
// about all of it are not part of it. Writing keeps everything else in the file as it is, replaces the file at one stroke, and
// takes turns with the user's other programs.

CString GetPrivateProfileString(const char* section, const char* key, const char* fallback, const char* file);
int GetPrivateProfileInt(const char* section, const char* key, int fallback, const char* file);
// No value removes the key, no key the whole section. FALSE when the file can't be written.
BOOL WritePrivateProfileString(const char* section, const char* key, const char* value, const char* file);
