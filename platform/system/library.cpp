/*
 * Loads shared libraries and finds their functions through the dynamic linker.
 */
#include "platform/system/library.h"

#include "platform/system/paths.h"

#include <dlfcn.h>

HMODULE LoadLibrary(const char* file) {
    CString path(file);
    // A bare name gets the folder of the module that holds this very function, so neither the
    // current folder nor the linker's search path matters.
    if (path.FindOneOf("/\\") < 0) path = FolderOf(ModuleFile(reinterpret_cast<const void*>(&LoadLibrary))) + "/" + path;
    return static_cast<HMODULE>(dlopen(DiskPath(path.Text()).c_str(), RTLD_NOW | RTLD_LOCAL));
}

void FreeLibrary(HMODULE library) {
    if (library) dlclose(library);
}

void* GetProcAddress(HMODULE library, const char* name) {
    return library ? dlsym(library, name) : nullptr;
}
