#include "common/settings.h"

#include "common/paths.h"
#include "platform/system/profile.h"

namespace {

CString UserInfoFile() {
    return GetModuleFolder() + "/System/UserInfo.dat";
}

}  // namespace

CString GetUserInfoDat(const char* section, const char* key) {
    CreateDirectoryTree(GetModuleFolder() + "/System");
    return GetPrivateProfileString(section, key, "FALSE", UserInfoFile());
}

void SetUserInfoDat(const char* section, const char* key, const char* value) {
    WriteIniString(section, key, *value ? value : nullptr, UserInfoFile());
}

int WriteIniString(const char* section, const char* key, const char* value, const char* file) {
    return WritePrivateProfileString(section, key, value, file);
}
