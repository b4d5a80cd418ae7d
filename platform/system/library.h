#pragma once

#include "platform/types.h"

using HMODULE = struct LoadedLibrary*;

// A name without a path stands beside the program; "Passkeep.dll" is libPasskeep.so there. None: it can't be loaded.
HMODULE LoadLibrary(const char* file);
void FreeLibrary(HMODULE library);
void* GetProcAddress(HMODULE library, const char* name);

// The export as the function it is, none when it is missing.
template <class Function>
Function* ExportOf(HMODULE library, const char* name) {
    return reinterpret_cast<Function*>(GetProcAddress(library, name));
}
