/*
 * Keeps the records of the logged-in users by user id, and beside them which user is the main one
 * and which is current. SetUserInfo and AddSubUserInfo fill the map, and the getters copy from it.
 * Picking a user from the menu, or removing the current one, goes through MakeCurrent, which also
 * notifies the main window; SetCurrentID changes the current user without that message.
 */
#include "common/CMyPopup.h"
#include "common/fields.h"
#include "common/formatting.h"
#include "platform/window/CWnd.h"
#include "store/CUserInfo.h"
#include "store/Ledgerbase.h"

#include <algorithm>

namespace {

CUserInfo& store = CUserInfo::Store();

template <class Record>
void CopyIfHeld(const std::map<CString, Record>& records, const char* key, Record& out) {
    // Without a match the caller's record keeps what it held, so start from a fresh one to tell
    // the cases apart.
    if (const auto found = records.find(key); found != records.end()) out = found->second;
}

double LineNumber(const _ESUserInfo& user) {
    return GetDoubleField(user.lineNumber.bytes, sizeof user.lineNumber);
}

// The current user first, the others by their line numbers.
std::vector<_ESUserInfo> UsersToPick() {
    std::vector<_ESUserInfo> users;
    for (const auto& [id, user] : store.users) users.push_back(user);
    // Stable, so users with equal line numbers stay in the order of the map, by id.
    std::stable_sort(users.begin(), users.end(), [](const _ESUserInfo& a, const _ESUserInfo& b) {
        const bool aIsCurrent = a.userId == store.currentId, bIsCurrent = b.userId == store.currentId;
        return aIsCurrent != bIsCurrent ? aIsCurrent : LineNumber(a) < LineNumber(b);
    });
    return users;
}

CString MenuText(const _ESUserInfo& user) {
    CString number = user.userId.Text();
    FormatPhoneNumber(number);
    return number + " (" + user.lineNumber.Text() + ")";
}

void MakeCurrent(const CString& id) {
    store.currentId = id;
    // Posted, not sent: the handler runs later, when the new id is already in place.
    if (store.mainFrame) store.mainFrame->PostMessage(WM_CURRENT_USER_CHANGED);
}

}  // namespace

void SetUserInfo(const _ESUserInfo& user) {
    AddSubUserInfo(user);
    const CString id = user.userId.Text();
    // The first id named stays the main one. A record with another id ends here, already added to
    // the map; one with the same id refreshes mainUser.
    if (!store.mainId.IsEmpty() && id != store.mainId) return;
    store.mainUser = user;
    store.mainId = id;
}

void AddSubUserInfo(const _ESUserInfo& user) {
    store.users[user.userId.Text()] = user;
}

void GetUserInfo(_ESUserInfo& user) {
    GetSubUserInfo(store.currentId, user);
}

void GetSubUserInfo(const char* id, _ESUserInfo& user) {
    CopyIfHeld(store.users, id, user);
}

void GetMainUserInfo(_ESUserInfo& user) {
    // A copy apart from the map: AddSubUserInfo with the main id changes the map's record but not
    // this one.
    user = store.mainUser;
}

void GetAllUserID(std::vector<CString>& ids) {
    ids.clear();
    for (const auto& [id, user] : store.users) ids.push_back(id);
}

void SetCurrentID(const char* text, int length) {
    store.currentId = FirstCharacters(text, length).TrimRight();
    // This can name the main user before a record is there; SetUserInfo then fills mainUser only
    // for that id.
    if (store.mainId.IsEmpty()) store.mainId = store.currentId;
}

const CString& GetCurrentID() {
    return store.currentId;
}

const CString& GetMainID() {
    return store.mainId;
}

void SetPhoneType(int type) {
    store.phoneType = type;
}

int GetPhoneType(const char* id) {
    _ESUserInfo user;
    GetSubUserInfo(id, user);
    // Digits give their number, so Ucc gives 5; the letter of Ended gives 0, the same as None.
    return std::atoi(user.phoneType.Text());
}

void SetCallUniqueInfo(const char* key, const _ESCallUniqueMng& call) {
    store.calls[key] = call;
}

void GetCallUniqueInfo(const char* key, _ESCallUniqueMng& call) {
    CopyIfHeld(store.calls, key, call);
}

void RemoveSubUserInfo(const char* id) {
    // The main user is never removed, so there is one to fall back on below.
    if (store.mainId == id) return;
    store.users.erase(id);
    if (store.currentId == id) MakeCurrent(store.mainId);
}

int SelectUserInfo(_ESUserInfo& user) {
    // The choice is looked up in this same copy, so the numbers still fit if the store changes
    // while the menu is open.
    const std::vector<_ESUserInfo> users = UsersToPick();
    CMyPopup menu;
    menu.CreatePopup();
    for (std::size_t index = 0; index < users.size(); ++index)
        menu.AppendItem(MenuText(users[index]), static_cast<UINT>(index + 1), false);

    const CPoint pointer = GetCursorPos();
    const int chosen = menu.TrackPopup(pointer.x, pointer.y, store.mainFrame);
    // Items are numbered from 1 because 0 stands for no choice: item 2 is users[1]. Without a
    // choice, neither the caller's record nor the current user changes.
    if (chosen < 1 || chosen > static_cast<int>(users.size())) return 0;
    user = users[chosen - 1];
    MakeCurrent(user.userId.Text());
    return 1;
}
