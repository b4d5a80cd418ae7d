#pragma once

#include "platform/export.h"
#include "store/records.h"

#include <vector>

// What the process knows about who is logged in. Used by the threads of windows only.
// "id" is a user id: the trimmed userId of the user's record. Texts returned by reference live until they are set again.

// Users. The main user is the first one named; the current one changes when the user picks another line.
PELTA_EXPORT void SetUserInfo(const _ESUserInfo& user);
PELTA_EXPORT void AddSubUserInfo(const _ESUserInfo& user);
// Leaves out a further line of the user's, whose connection is gone. If it was the current one, the main user is instead, and the
// main window hears of it.
PELTA_EXPORT void RemoveSubUserInfo(const char* id);
PELTA_EXPORT void GetUserInfo(_ESUserInfo& user);  // the current user; these leave it alone when no record is held
PELTA_EXPORT void GetSubUserInfo(const char* id, _ESUserInfo& user);  // anyone
PELTA_EXPORT void GetMainUserInfo(_ESUserInfo& user);
PELTA_EXPORT void GetAllUserID(std::vector<CString>& ids);
PELTA_EXPORT void SetCurrentID(const char* text, int length);
PELTA_EXPORT const CString& GetCurrentID();
PELTA_EXPORT const CString& GetMainID();
PELTA_EXPORT void SetPhoneType(int type);
PELTA_EXPORT int GetPhoneType(const char* id);
PELTA_EXPORT void SetCallUniqueInfo(const char* key, const _ESCallUniqueMng& call);
PELTA_EXPORT void GetCallUniqueInfo(const char* key, _ESCallUniqueMng& call);
// A menu of the users at the pointer; the chosen one becomes the current user, and the main window hears of it. 0: none chosen.
PELTA_EXPORT int SelectUserInfo(_ESUserInfo& user);
constexpr unsigned WM_CURRENT_USER_CHANGED = 0x82AD;

// The same as results; an empty record when none is held.
inline _ESUserInfo CurrentUser() {
    _ESUserInfo user;
    GetUserInfo(user);
    return user;
}
inline _ESUserInfo MainUser() {
    _ESUserInfo user;
    GetMainUserInfo(user);
    return user;
}
inline _ESUserInfo UserWithId(const char* id) {
    _ESUserInfo user;
    GetSubUserInfo(id, user);
    return user;
}
inline std::vector<CString> AllUserIds() {
    std::vector<CString> ids;
    GetAllUserID(ids);
    return ids;
}
