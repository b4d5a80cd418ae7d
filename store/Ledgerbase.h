#pragma once

#include "platform/export.h"
#include "store/FailedMessage.h"
#include "store/records.h"

#include <memory>
#include <vector>

class CWnd;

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

// Options of a user, held from LoadUserEnvInfo on. Until then setters do nothing.
PELTA_EXPORT int LoadUserEnvInfo(const char* id, const char* folder);  // reads UserInfo.dat in the folder
PELTA_EXPORT void WriteUserEnvInfo(const char* id);                    // the store itself writes everybody's when it ends
PELTA_EXPORT void SetAutoStart(const char* id, int on);                // for every user of this computer
PELTA_EXPORT int GetAutoStart(const char* id);
PELTA_EXPORT void SetAutoLogin(const char* id, int on);  // for every user of this computer
PELTA_EXPORT int GetAutoLogin(const char* id);
#define OPTION(member, setter, getter, type, start, unknown) \
    PELTA_EXPORT void setter(const char* id, type value);    \
    PELTA_EXPORT type getter(const char* id);
#define TEXT_OPTION(member, setter, getter)                     \
    PELTA_EXPORT void setter(const char* id, const char* text); \
    PELTA_EXPORT const CString& getter(const char* id);
#define LIST_OPTION(member, setter, getter, record)                            \
    PELTA_EXPORT void setter(const char* id, const std::vector<record>& list); \
    PELTA_EXPORT int getter(const char* id, std::vector<record>& list);
#include "store/UserOptions.inc"
#undef OPTION
#undef TEXT_OPTION
#undef LIST_OPTION

PELTA_EXPORT void SetBaseMsgTemplate(const char* id, int index, const char* text);  // 1 or 2
PELTA_EXPORT const CString& GetBaseMsgTemplate(const char* id, int index);

PELTA_EXPORT void SetAutoLetterInfo(const char* id, const _ESAutoLetterInfo& info);
PELTA_EXPORT int GetAutoLetterInfo(const char* id, _ESAutoLetterInfo& info);
PELTA_EXPORT void SetAutoLetterCallStatus(const char* id, int direction, int state);
PELTA_EXPORT void SetAutoLetterSendPhoneNO(const char* id, const char* number);
PELTA_EXPORT void SetBLFAutoLetterInfo(const char* id, const _ESBLFAutoLetterInfo& info);
PELTA_EXPORT int GetBLFAutoLetterInfo(const char* id, _ESBLFAutoLetterInfo& info);
PELTA_EXPORT void SetAutoPavletInfo(const char* id, const _ESAutoPavletInfo& info);
PELTA_EXPORT int GetAutoPavletInfo(const char* id, _ESAutoPavletInfo& info);
PELTA_EXPORT void SetWebLinkInfo(const char* id, const _ESWebLinkInfo& info);
PELTA_EXPORT int GetWebLinkInfo(const char* id, _ESWebLinkInfo& info);

// Lists with something to say. With append 0 the list is replaced.
PELTA_EXPORT void SetPopupNumber(const char* id, int kind, const std::vector<_tagESTemplate>& list);  // kind 0: designated numbers
PELTA_EXPORT int GetPopupNumber(const char* id, int kind, std::vector<_tagESTemplate>& list);
PELTA_EXPORT int IsAppointerNumber(const char* id, const char* number);  // designated
PELTA_EXPORT int IsAppointerNumberA(const char* id, const char* number, int length);
PELTA_EXPORT int IsCallbackNumber(const char* id, const char* number, int length);
PELTA_EXPORT void SetAdminPermitList(const char* id, const std::vector<_tagESTemplate>& list, int append);
PELTA_EXPORT int IsAllowNumber(const char* id, const char* number);  // whether the user may see its calls and messages
PELTA_EXPORT void SetBLFPermit(const char* id, const std::vector<_ESBLFList>& list, int append);
PELTA_EXPORT int IsBLFAllowNumber(const char* id, const char* number);
PELTA_EXPORT void SetFailMsgList(const char* id, const std::vector<_tagESTemplate>& list, const FailedMessage& message);
PELTA_EXPORT const FailedMessage& GetFailMsgList(const char* id, std::vector<_tagESTemplate>& list);
PELTA_EXPORT int IsValidFailMsg(const char* id);

// When calls are forwarded to a number.
PELTA_EXPORT void SetFWDExceptInfo(const char* id, const char* number, const std::vector<_ESFWDExceptInfo>& windows);
PELTA_EXPORT int GetFWDExceptInfo(const char* id, CString& number, std::vector<_ESFWDExceptInfo>& windows);
PELTA_EXPORT int GetFWDExceptIsChange(const char* id, CString& number);  // since the last call: 2 begun, 1 ended, 0 neither

// The process.
PELTA_EXPORT CWnd* SetMainFrame(CWnd* window);  // returns it
PELTA_EXPORT CWnd* GetMainFrame();
PELTA_EXPORT void AddOpenWindow(HWND window);  // beside the main window; known until it ends
PELTA_EXPORT const std::vector<HWND>& GetOpenWindows();
// Saves that the program's end waits for: until nobody keeps any more what HoldProgram returned. Then the main window hears it.
constexpr UINT WM_SAVES_OVER = 0x82B2;
PELTA_EXPORT std::shared_ptr<void> HoldProgram();
PELTA_EXPORT int IsProgramHeld();
PELTA_EXPORT void SetCompanyNum(const char* text, int length);  // the company's representative number
PELTA_EXPORT const CString& GetCompanyNum();
PELTA_EXPORT void SetCompanyID(const char* text, int length);
PELTA_EXPORT const CString& GetCompanyID();
PELTA_EXPORT const CString& GetDefaultFontName();
#define VALUE(member, setter, getter)    \
    PELTA_EXPORT void setter(int value); \
    PELTA_EXPORT int getter();
#define TEXT_VALUE(member, setter, getter)      \
    PELTA_EXPORT void setter(const char* text); \
    PELTA_EXPORT const CString& getter();
#include "store/ProcessValues.inc"
#undef VALUE
#undef TEXT_VALUE

PELTA_EXPORT int IsValidDenyPhoneNo(const char* number);  // whether the number refused text messages
PELTA_EXPORT void InsertDenyPhoneNo(const char* number);

PELTA_EXPORT int LoadShortCutInfo(const char* file);
PELTA_EXPORT int GetTrCodeFromShortCut(int key);  // F1 to F12, 0 to 9, A to Z; 0 when none

// Folders and files of the installation; nothing here looks at the disk.
PELTA_EXPORT void ESPATHSetExecPath(const char* folder);
PELTA_EXPORT void ESPATHSetUserPath(const char* subFolder);
PELTA_EXPORT void ESPATHGetExecPath(CString& path);
PELTA_EXPORT void ESPATHGetSystemPath(CString& path);
PELTA_EXPORT void ESPATHGetImagePath(CString& path);
PELTA_EXPORT void ESPATHGetUserPath(CString& path);
PELTA_EXPORT void ESPATHGetCodePath(CString& path);
PELTA_EXPORT void ESPATHGetDataPath(CString& path);
PELTA_EXPORT void ESPATHGetScreenPath(CString& path);
PELTA_EXPORT void ESPATHGetDownloadPath(CString& path);
PELTA_EXPORT void ESPATHGetMakeSystemFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeImageFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeUserFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetMakeCodeFilePath(CString& path, const char* name);
PELTA_EXPORT void ESPATHGetThemeImagePath(CString& path, short theme);
PELTA_EXPORT void ESPATHGetMakeThemeFile(CString& name, int theme, const char* file);  // within the image folder
PELTA_EXPORT void ESPATHGetMakeScreenFilePath(CString& path, const char* code, int length);
