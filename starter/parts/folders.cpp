/*
 * Builds paths below the program folder; image names pass through ImageForScreen first.
 */
#include "starter/parts/folders.h"

#include "common/paths.h"
#include "common/screen.h"

CString SystemFile(const char* name) {
    return GetProgramFolder() + "System/" + name;
}

CString ImageFile(const char* name) {
    return GetProgramFolder() + "Image/" + ImageForScreen(name);
}
