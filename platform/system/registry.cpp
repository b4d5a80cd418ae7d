/*
 * Keeps registry values in a settings file, with the registry key as the section's name.
 */
#include "platform/system/registry.h"

#include "platform/inside/system/configuration.h"
#include "platform/system/paths.h"
#include "platform/system/profile.h"

CString RegistryFile() {
    return PathText(ConfigurationFolder() + "/pelta/registry.ini");
}

BOOL ReadRegistryString(const char* key, const char* name, CString& value) {
    // No stored text holds a line end.
    const CString found = GetPrivateProfileString(key, name, "\n", RegistryFile());
    // The fallback comes back only for a missing name, so a stored empty text still counts as
    // found.
    if (found == "\n") return FALSE;
    value = found;
    return TRUE;
}
