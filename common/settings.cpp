/*
 * Finds the settings file to use and reads and writes the user's choices in it. Where the
 * installation's folder can't be used, SettingsFile works on a copy, which it makes or renews
 * before it returns the path.
 */
#include "common/settings.h"

#include "platform/system/paths.h"
#include "platform/system/profile.h"

#include <filesystem>

namespace {

namespace fs = std::filesystem;

// Whoever looks after the installation may have moved a server since; a user's choices stay.
bool IsOutdated(const fs::path& copy, const fs::path& original) {
    std::error_code missing;
    const auto copied = fs::last_write_time(copy, missing);
    if (missing) return true;
    // Only AppCfg.ini is renewed, when the original is newer; UserInfo.dat is copied once, or the
    // user's choices would be lost.
    return original.filename() == "AppCfg.ini" && fs::last_write_time(original, missing) > copied && !missing;
}

}  // namespace

CString SettingsFile(const char* name, const CString& installation) {
    const CString original = installation + "/System/" + name;
    const CString file = GetFolderToWrite("System", installation) + "/" + name;
    // Both paths are equal when the installation's own folder is used; then there is nothing to
    // copy.
    if (!(file == original) && IsOutdated(DiskPath(file.Text()), DiskPath(original.Text()))) CopyFileBlocks(original, file, FALSE);
    return file;
}

CString GetUserInfoDat(const char* section, const char* key) {
    return GetPrivateProfileString(section, key, "FALSE", SettingsFile("UserInfo.dat"));
}

void SetUserInfoDat(const char* section, const char* key, const char* value) {
    // A null value makes the profile call remove the key.
    WriteIniString(section, key, *value ? value : nullptr, SettingsFile("UserInfo.dat"));
}

int WriteIniString(const char* section, const char* key, const char* value, const char* file) {
    return WritePrivateProfileString(section, key, value, file);
}
