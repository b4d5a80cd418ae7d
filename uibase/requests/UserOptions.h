#pragma once

#include "store/users.h"

#include <type_traits>

class TrRow;

// Put a user's options into the store: those that came with the login, and the records of tr2007 and tr3036.
void KeepOptions(const _ESUserInfo& user);
void KeepBasicOptions(const CString& userId, const TrRow& record);
void KeepRecordingOptions(const CString& userId, const TrRow& record);

// What the company has set holds for each of its lines that is logged in here.
template <class Item>
void KeepForAllLines(void (*set)(const char* id, const std::vector<Item>& list),
                     const std::type_identity_t<std::vector<Item>>& list) {
    const std::vector<CString> users = AllUserIds();
    for (const CString& user : users) set(user, list);
}

// The main window stays above others while its user wants that, but for the program's own while he works in them. It doesn't come
// before a window in use.
void FollowOnTopOption();

// Whether the display stays awake while the program runs; chosen for this computer.
bool IsDisplayKeptAwake();
void FollowDisplayOption();
void KeepDisplayOption(bool staysAwake);
