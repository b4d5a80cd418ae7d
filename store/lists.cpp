#include "common/formatting.h"
#include "platform/system/localtime.h"
#include "store/CUserInfo.h"
#include "store/Ledgerbase.h"

#include <algorithm>

namespace {

template <class Record>
void Keep(std::vector<Record>& kept, const std::vector<Record>& list, int append) {
    if (!append) kept.clear();
    Append(kept, list);
}

// One of the lists of numbers: those whose calls pop up at this user, or the second one.
std::vector<_tagESTemplate>& PopupNumbers(CUserEnvInfo& user, int kind) {
    return kind == 0 ? user.designatedNumbers : user.secondNumbers;
}

}  // namespace

void SetPopupNumber(const char* id, int kind, const std::vector<_tagESTemplate>& list) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) PopupNumbers(*user, kind) = list;
}

int GetPopupNumber(const char* id, int kind, std::vector<_tagESTemplate>& list) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    return user && Append(list, PopupNumbers(*user, kind));
}

int IsAppointerNumber(const char* id, const char* number) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    return user && std::any_of(user->designatedNumbers.begin(), user->designatedNumbers.end(),
                               [=](const _tagESTemplate& entry) { return entry.second == number; });
}

int IsAppointerNumberA(const char* id, const char* number, int length) {
    return IsAppointerNumber(id, FirstCharacters(number, length).TrimRight());
}

int IsCallbackNumber(const char* id, const char* number, int length) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    const CString plain = PlainNumber(FirstCharacters(number, length));
    return user && std::any_of(user->callbacks.begin(), user->callbacks.end(),
                               [&](const _tagESTemplate& entry) { return PlainNumber(entry.first.Text()) == plain; });
}

void SetAdminPermitList(const char* id, const std::vector<_tagESTemplate>& list, int append) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) Keep(user->permittedNumbers, list, append);
}

// The list's first entry is the user's own number. If there is no other, the company's rule holds.
int IsAllowNumber(const char* id, const char* number) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return FALSE;
    if (user->permittedNumbers.size() < 2) return user->callMsgQueryKind == 0 || CString(id) == number;
    return std::any_of(user->permittedNumbers.begin(), user->permittedNumbers.end(),
                       [=](const _tagESTemplate& entry) { return entry.first == number; });
}

void SetBLFPermit(const char* id, const std::vector<_ESBLFList>& list, int append) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) Keep(user->permittedLines, list, append);
}

int IsBLFAllowNumber(const char* id, const char* number) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return FALSE;
    if (user->permittedLines.size() < 2) return CString(id) == number;
    return std::any_of(user->permittedLines.begin(), user->permittedLines.end(),
                       [=](const _ESBLFList& line) { return line.userId == number; });
}

void SetFailMsgList(const char* id, const std::vector<_tagESTemplate>& list, const FailedMessage& message) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return;
    user->failedRecipients = list;
    user->failedMessage = list.empty() ? FailedMessage() : message;
}

const FailedMessage& GetFailMsgList(const char* id, std::vector<_tagESTemplate>& list) {
    static const FailedMessage none;
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return none;
    Append(list, user->failedRecipients);
    return user->failedMessage;
}

int IsValidFailMsg(const char* id) {
    const CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    return user && !user->failedRecipients.empty();
}

void SetFWDExceptInfo(const char* id, const char* number, const std::vector<_ESFWDExceptInfo>& windows) {
    if (CUserEnvInfo* user = CUserInfo::OptionsOf(id)) user->forwarding.Set(number, windows);
}

int GetFWDExceptInfo(const char* id, CString& number, std::vector<_ESFWDExceptInfo>& windows) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return FALSE;
    number = user->forwarding.Number();
    return Append(windows, user->forwarding.Windows());
}

int GetFWDExceptIsChange(const char* id, CString& number) {
    CUserEnvInfo* user = CUserInfo::OptionsOf(id);
    if (!user) return 0;
    number = user->forwarding.Number();
    const SYSTEMTIME now = GetLocalTime();
    return user->forwarding.Change(now.wDayOfWeek, now.wHour * 100 + now.wMinute);
}
