#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

// The current user's registry: a settings file in their configuration folder, with a section for each key ("SoftWare\pelta").
CString RegistryFile();
BOOL ReadRegistryString(const char* key, const char* name, CString& value);  // FALSE, value untouched: not there
