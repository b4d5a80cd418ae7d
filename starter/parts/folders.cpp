#include "starter/parts/folders.h"

#include "uibase/common/paths.h"
#include "uibase/common/screen.h"

CString SystemFile(const char* name) {
    return GetProgramFolder() + "System/" + name;
}

CString ImageFile(const char* name) {
    return GetProgramFolder() + "Image/" + ImageForScreen(name);
}
