#include "store/CUserEnvInfo.h"

#include "platform/system/profile.h"

namespace {

constexpr const char* everybody = "USERINFO";

const char* YesOrNo(int option) {
    return option ? "YES" : "NO";
}

}  // namespace

void CUserEnvInfo::Load(const char* id, const char* settingsFolder) {
    m_settingsFolder = settingsFolder;
    const CString file = SettingsFile();
    const auto isOn = [&](const char* key) { return GetPrivateProfileString(everybody, key, "YES", file) != "NO"; };
    const auto text = [&](const char* key) { return GetPrivateProfileString(id, key, "", file); };

    autoStart = isOn("AUTOSTART");
    autoLogin = isOn("AUTOLOGIN");
    msgLastSendNo = text("MSGLASTSENDNO");
    forwarding.SetFromText(text("EXCEPTFWDNO"), text("EXCEPTFWDTIME"));
}

void CUserEnvInfo::Write(const char* id) const {
    if (m_settingsFolder.IsEmpty()) return;
    const CString file = SettingsFile();
    WritePrivateProfileString(everybody, "AUTOSTART", YesOrNo(autoStart), file);
    WritePrivateProfileString(everybody, "AUTOLOGIN", YesOrNo(autoLogin), file);
    WritePrivateProfileString(id, "MSGLASTSENDNO", msgLastSendNo, file);
    WritePrivateProfileString(id, "EXCEPTFWDNO", forwarding.StoredNumber(), file);
    WritePrivateProfileString(id, "EXCEPTFWDTIME", forwarding.WindowsText(), file);
}

CString CUserEnvInfo::SettingsFile() const {
    return m_settingsFolder + "/UserInfo.dat";
}
