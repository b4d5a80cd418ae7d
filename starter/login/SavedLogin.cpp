#include "starter/login/SavedLogin.h"

#include "common/cipher.h"
#include "common/Code.h"
#include "common/packer.h"
#include "common/secrets.h"
#include "common/settings.h"
#include "platform/system/profile.h"
#include "platform/system/registry.h"
#include "store/recordcodes.h"

#include <cstdlib>

namespace {

CString Setting(const char* key, const char* fallback = "") {
    return GetPrivateProfileString("USERINFO", key, fallback, SettingsFile("UserInfo.dat"));
}

void Keep(const char* key, const CString& value) {
    WritePrivateProfileString("USERINFO", key, value, SettingsFile("UserInfo.dat"));
}

CString Pack(const CString& text) {
    return BytesToHex(LzCompress(text.Text()));
}

CString Unpack(const CString& hex) {
    const std::string packed = HexToBytes(hex.Text());
    const std::string text = LzExpand(packed);
    return static_cast<std::size_t>(std::atoi(packed.substr(0, 4).c_str())) == text.size() ? text : std::string();
}

// Also takes a password that is packed but not sealed.
CString OpenPassword(const CString& kept) {
    const CString password = OpenSecret(kept.Text());
    return password.IsEmpty() ? Unpack(kept) : password;
}

CString YesOrNo(bool choice) {
    return choice ? "YES" : "NO";
}

CString HandedOver(const char* name) {
    CString value;
    ReadRegistryString("SoftWare\\pelta", name, value);
    return value;
}

}  // namespace

SavedLogin SavedLogin::Load() {
    return {.userId = Unpack(Setting("USER_DEFINE1")),
            .password = OpenPassword(Setting("USER_DEFINE2")),
            .representative = Setting("PHONENO").Trim(),
            .savesId = !(Setting("USER_IDSAVE", "YES") == "NO"),
            .savesPassword = !(Setting("USER_PASSWDSAVE", "NO") == "NO")};
}

void SavedLogin::Save() const {
    Keep("USER_DEFINE1", savesId ? Pack(userId) : CString());
    Keep("USER_DEFINE2", savesPassword ? SealSecret(password.Text()) : CString());
    Keep("USER_IDSAVE", YesOrNo(savesId));
    Keep("USER_PASSWDSAVE", YesOrNo(savesPassword));
    Keep("PHONENO", representative);
    Keep("RECORDDOWN", Setting("RECORDDOWN", "30"));
}

Handover Handover::Read() {
    const CString logsIn = Setting("AUTOLOGIN");
    if (!logsIn.IsEmpty()) return {.logsInByItself = logsIn == "YES"};
    const auto isWanted = [](const char* name) {
        const CString value = HandedOver(name).MakeUpper();
        return value.IsEmpty() || value == "YES";
    };
    Keep("AUTOSTART", YesOrNo(isWanted("AutoProcess")));
    Keep("AUTOLOGIN", YesOrNo(isWanted("AutoLogin")));
    return {.service = HandedOver("ZlService").MakeUpper(),
            .address = HandedOver("ip").TrimRight(),
            .representative = HandedOver("phoneNO"),
            .type = HandedOver("type").MakeUpper()};
}

CString Handover::Product() const {
    if (type == "CENTREX") return Code(service == "IMS" ? LineProduct::ImsCentrex : LineProduct::Centrex).Text();
    return type == "DCS" ? Code(LineProduct::Dcs).Text() : CString();
}
