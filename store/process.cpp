/*
 * Keeps process-wide values in the one CUserInfo store: the main window, other open windows,
 * company details, denied numbers and shortcut codes. Most functions just set or read a member.
 * Open windows are tidied when they are read, and running saves are counted by the lifetime of the
 * pointers that HoldProgram gives out.
 */
#include "common/formatting.h"
#include "platform/system/paths.h"
#include "platform/window/CWnd.h"
#include "store/CUserInfo.h"
#include "store/Ledgerbase.h"

#include <algorithm>
#include <fstream>

namespace {

CUserInfo& store = CUserInfo::Store();

// Where a key's code stands in the table; -1 for a key without one.
int ShortCutSlot(int key) {
    if (key >= 112 && key <= 123) return key - 112;
    // The slots follow each other without gaps: F1 to F12 take 0 to 11, digits 12 to 21, letters
    // 22 to 47. C, two after A, gets 24.
    if (key >= '0' && key <= '9') return 12 + key - '0';
    if (key >= 'A' && key <= 'Z') return 22 + key - 'A';
    return -1;
}

}  // namespace

CWnd* SetMainFrame(CWnd* window) {
    return store.mainFrame = window;
}

CWnd* GetMainFrame() {
    return store.mainFrame;
}

void AddOpenWindow(HWND window) {
    store.openWindows.push_back(window);
}

const std::vector<HWND>& GetOpenWindows() {
    // Windows that have ended are dropped here, not when they close, so read the list through this
    // function. The reference is to the store's own vector, which a later AddOpenWindow can
    // reallocate.
    std::erase_if(store.openWindows, [](HWND window) { return !IsWindow(window); });
    return store.openWindows;
}

std::shared_ptr<void> HoldProgram() {
    const auto release = [](void*) {
        // Runs when the last copy of one returned pointer goes. Only the hold that brings the
        // count to zero posts the message.
        if (--store.saves == 0 && store.mainFrame) store.mainFrame->PostMessage(WM_SAVES_OVER);
    };
    // Counted before the pointer exists: should making it fail, shared_ptr still calls release,
    // and the count stays balanced.
    ++store.saves;
    return {&store, release};
}

int IsProgramHeld() {
    return store.saves > 0;
}

void SetCompanyNum(const char* text, int length) {
    store.companyNumber = FirstCharacters(text, length).Trim();
}

const CString& GetCompanyNum() {
    return store.companyNumber;
}

void SetCompanyID(const char* text, int length) {
    store.companyId = FirstCharacters(text, length).Trim();
}

const CString& GetCompanyID() {
    return store.companyId;
}

const CString& GetDefaultFontName() {
    return store.defaultFontName;
}

// ProcessValues.inc is read here for the definitions and in process.h for the declarations, so an
// entry added there yields both.
#define VALUE(member, setter, getter) \
    void setter(int value) {          \
        store.member = value;         \
    }                                 \
    int getter() {                    \
        return store.member;          \
    }
#define TEXT_VALUE(member, setter, getter) \
    void setter(const char* text) {        \
        store.member = text;               \
    }                                      \
    const CString& getter() {              \
        return store.member;               \
    }
#include "store/ProcessValues.inc"

int IsValidDenyPhoneNo(const char* number) {
    // True means that the number is on the denied list. It is compared in the form PlainNumber
    // gives, in which InsertDenyPhoneNo stores it.
    return std::find(store.deniedNumbers.begin(), store.deniedNumbers.end(), PlainNumber(number)) != store.deniedNumbers.end();
}

void InsertDenyPhoneNo(const char* number) {
    if (!IsValidDenyPhoneNo(number)) store.deniedNumbers.push_back(PlainNumber(number));
}

int LoadShortCutInfo(const char* file) {
    // Cleared first, so keys that the file doesn't name have no code, even if it can't be read.
    store.shortCuts.fill(0);
    const std::string path = DiskPath(file);
    std::ofstream(path, std::ios::app);  // an empty one when there is none
    std::ifstream lines(path);
    if (!lines) return FALSE;
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        // Four digits of key, then four of code: 01120301 gives F1 (112, slot 0) the code 301. The
        // carriage return has to go before this check, or the line would count nine characters.
        if (line.size() != 8) continue;
        const int slot = ShortCutSlot(std::atoi(line.substr(0, 4).c_str()));
        if (slot >= 0) store.shortCuts[slot] = static_cast<std::uint16_t>(std::atoi(line.c_str() + 4));
    }
    return TRUE;
}

int GetTrCodeFromShortCut(int key) {
    const int slot = ShortCutSlot(key);
    return slot < 0 ? 0 : store.shortCuts[slot];
}
