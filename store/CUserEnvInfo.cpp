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

    shared = m_kept = {isOn("AUTOSTART"), isOn("AUTOLOGIN")};
    msgLastSendNo = text("MSGLASTSENDNO");
    forwarding.SetFromText(text("EXCEPTFWDNO"), text("EXCEPTFWDTIME"));
}

void CUserEnvInfo::Write(const char* id) {
    if (m_settingsFolder.IsEmpty()) return;
    const CString file = SettingsFile();
    if (shared.autoStart != m_kept.autoStart) WritePrivateProfileString(everybody, "AUTOSTART", YesOrNo(shared.autoStart), file);
    if (shared.autoLogin != m_kept.autoLogin) WritePrivateProfileString(everybody, "AUTOLOGIN", YesOrNo(shared.autoLogin), file);
    m_kept = shared;
    WritePrivateProfileString(id, "MSGLASTSENDNO", msgLastSendNo, file);
    WritePrivateProfileString(id, "EXCEPTFWDNO", forwarding.StoredNumber(), file);
    WritePrivateProfileString(id, "EXCEPTFWDTIME", forwarding.WindowsText(), file);
}

CString CUserEnvInfo::SettingsFile() const {
    return m_settingsFolder + "/UserInfo.dat";
}
