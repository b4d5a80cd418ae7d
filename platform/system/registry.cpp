#include "platform/system/registry.h"

#include "platform/system/paths.h"
#include "platform/system/profile.h"

#include <cstdlib>

CString RegistryFile() {
    const char* configuration = std::getenv("XDG_CONFIG_HOME");
    const char* home = std::getenv("HOME");
    const std::string folder = configuration && *configuration == '/' ? configuration : std::string(home ? home : "") + "/.config";
    return PathText(folder + "/pelta/registry.ini");
}

BOOL ReadRegistryString(const char* key, const char* name, CString& value) {
    // No stored text holds a line end.
    const CString found = GetPrivateProfileString(key, name, "\n", RegistryFile());
    if (found == "\n") return FALSE;
    value = found;
    return TRUE;
}
