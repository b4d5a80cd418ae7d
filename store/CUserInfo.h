#pragma once

#include "store/CUserEnvInfo.h"

#include <array>
#include <map>

class CWnd;

// Everything that the store keeps for its process.
struct CUserInfo {
    static CUserInfo& Store();

    // None for a user without options.
    static CUserEnvInfo* OptionsOf(const char* id);

    std::map<CString, _ESUserInfo> users;
    std::map<CString, CUserEnvInfo> options;
    std::map<CString, _ESCallUniqueMng> calls;
    _ESUserInfo mainUser;
    CString mainId;
    CString currentId;
    int phoneType = 0;

    CWnd* mainFrame = nullptr;
    std::vector<HWND> openWindows;
    int saves = 0;  // under way
    CString companyNumber;
    CString companyId;
    CString defaultFontName = "맑은 고딕";
    std::vector<CString> deniedNumbers;
    std::array<std::uint16_t, 48> shortCuts{};  // F1 to F12, 0 to 9, A to Z

#define VALUE(member, setter, getter) int member = 0;
#define TEXT_VALUE(member, setter, getter) CString member;
#include "store/ProcessValues.inc"
#undef VALUE
#undef TEXT_VALUE
};

inline const CString nothing;  // the text of a user who isn't held

// Adds one list to the end of another. FALSE: there was nothing to add.
template <class Record>
int Append(std::vector<Record>& list, const std::vector<Record>& more) {
    list.insert(list.end(), more.begin(), more.end());
    return !more.empty();
}

// The first characters of a text, or as many as there are.
CString FirstCharacters(const char* text, int length);
