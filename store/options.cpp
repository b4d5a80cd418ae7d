#include "common/formatting.h"
#include "store/CUserInfo.h"
#include "store/Ledgerbase.h"

namespace {

template <class Value>
void Set(const char* id, Value CUserEnvInfo::*member, const Value& value) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) user->*member = value;
}

template <class Value>
const Value& Get(const char* id, Value CUserEnvInfo::*member, const Value& unknown) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    return user ? user->*member : unknown;
}

// These options are the same for all users of the program: a choice of one of them holds for all.
void Share(const char* id, int CUserEnvInfo::Shared::*option, int value) {
    if (!CUserInfo::OptionsOf(id)) return;
    for (auto& [other, user] : CUserInfo::Store().options) user.shared.*option = value;
}

}  // namespace

int LoadUserEnvInfo(const char* id, const char* folder) {
    CUserInfo::Store().options[id].Load(id, folder);
    return TRUE;
}

void WriteUserEnvInfo(const char* id) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) user->Write(id);
}

void SetAutoStart(const char* id, int on) {
    Share(id, &CUserEnvInfo::Shared::autoStart, on);
}

int GetAutoStart(const char* id) {
    return Get(id, &CUserEnvInfo::shared, {}).autoStart;
}

void SetAutoLogin(const char* id, int on) {
    Share(id, &CUserEnvInfo::Shared::autoLogin, on);
}

int GetAutoLogin(const char* id) {
    return Get(id, &CUserEnvInfo::shared, {}).autoLogin;
}

#define OPTION(member, setter, getter, type, start, unknown)  \
    void setter(const char* id, type value) {                 \
        Set(id, &CUserEnvInfo::member, value);                \
    }                                                         \
    type getter(const char* id) {                             \
        return Get<type>(id, &CUserEnvInfo::member, unknown); \
    }
#define TEXT_OPTION(member, setter, getter)             \
    void setter(const char* id, const char* text) {     \
        Set(id, &CUserEnvInfo::member, CString(text));  \
    }                                                   \
    const CString& getter(const char* id) {             \
        return Get(id, &CUserEnvInfo::member, nothing); \
    }
#define LIST_OPTION(member, setter, getter, record)                \
    void setter(const char* id, const std::vector<record>& list) { \
        Set(id, &CUserEnvInfo::member, list);                      \
    }                                                              \
    int getter(const char* id, std::vector<record>& list) {        \
        return Append(list, Get(id, &CUserEnvInfo::member, {}));   \
    }
#include "store/options/all.inc"

void SetBaseMsgTemplate(const char* id, int index, const char* text) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (user && (index == 1 || index == 2)) user->baseMessages[index - 1] = text;
}

const CString& GetBaseMsgTemplate(const char* id, int index) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    return user && (index == 1 || index == 2) ? user->baseMessages[index - 1] : nothing;
}

void SetAutoLetterInfo(const char* id, const _ESAutoLetterInfo& info) {
    Set(id, &CUserEnvInfo::autoLetter, info);
}

int GetAutoLetterInfo(const char* id, _ESAutoLetterInfo& info) {
    info = Get(id, &CUserEnvInfo::autoLetter, Unset<_ESAutoLetterInfo>(AutoMessages::Off));
    if (info.state != AutoMessages::Off) return TRUE;
    info.ownerNumber = CUserInfo::Store().mainUser.senderNumber;
    info.direction = ChosenCalls::Incoming;
    info.moment = CallMoment::Over;
    info.confirm = Confirmation::NotNeeded;
    info.missedCalls = MissedCalls::Told;
    info.advertisement = Usage::InUse;
    info.weekdays = "1111111";
    info.from = "0900";
    info.to = "1800";
    info.repeatDays = "0007";
    info.dailyLimit = "0200";
    return TRUE;
}

void SetAutoLetterCallStatus(const char* id, int direction, int state) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user || user->autoLetter.state != AutoMessages::InUse) return;
    user->autoLetter.callDirection = std::to_string(direction).c_str();
    user->autoLetter.callState = std::to_string(state).c_str();
}

void SetAutoLetterSendPhoneNO(const char* id, const char* number) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user || user->autoLetter.state != AutoMessages::InUse) return;
    user->autoLetter.senderNumber = PlainNumber(number);
}

void SetBLFAutoLetterInfo(const char* id, const _ESBLFAutoLetterInfo& info) {
    Set(id, &CUserEnvInfo::blfAutoLetter, info);
}

int GetBLFAutoLetterInfo(const char* id, _ESBLFAutoLetterInfo& info) {
    info = Get(id, &CUserEnvInfo::blfAutoLetter, Unset<_ESBLFAutoLetterInfo>(AutoMessages::Off));
    if (info.state != AutoMessages::Off) return TRUE;
    info.ownerNumber = CUserInfo::Store().mainUser.senderNumber;
    info.confirm = Confirmation::NotNeeded;
    info.weekdays = "1111111";
    info.from = "0900";
    info.to = "1800";
    info.repeatDays = "0007";
    info.dailyLimit = "0200";
    return TRUE;
}

void SetAutoPavletInfo(const char* id, const _ESAutoPavletInfo& info) {
    Set(id, &CUserEnvInfo::autoPavlet, info);
}

int GetAutoPavletInfo(const char* id, _ESAutoPavletInfo& info) {
    info = Get(id, &CUserEnvInfo::autoPavlet, Unset<_ESAutoPavletInfo>(Usage::Off));
    return TRUE;
}

void SetWebLinkInfo(const char* id, const _ESWebLinkInfo& info) {
    Set(id, &CUserEnvInfo::webLink, info);
}

int GetWebLinkInfo(const char* id, _ESWebLinkInfo& info) {
    info = Get(id, &CUserEnvInfo::webLink, Unset<_ESWebLinkInfo>(Usage::Off));
    return TRUE;
}
