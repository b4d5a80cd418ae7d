#pragma once

#include "platform/text/CString.h"
#include "platform/types.h"

// What other deliverables tell the main window, which GetMainFrame gives them.

constexpr UINT WM_MAIN_RESTART_REQUEST = 0x82A4;  // through the starter; lParam 0: the same user at once, else the login window
constexpr UINT WM_SHOW_PHONEBOOK = 0x82AB;
constexpr UINT WM_SHOW_CALLRECORD = 0x82AC;
constexpr UINT WM_SUBSCREEN_REFRESH = 0xA551;      // wParam 2: the store has other customer groups
constexpr UINT WM_CUSTOMER_SAVED = 0x82B0;         // or deleted; lParam: the server's answer, a record of tr2012
constexpr UINT WM_OPEN_FUNCTION = 0xA554;          // wParam: a MainFunction, lParam: its data
constexpr UINT WM_RECORD_UPLOADED = 0xA563;        // lParam: a CString*, which the main window takes over
constexpr UINT WM_SHOW_AUTO_CALLPAGE = 0xA55E;     // a desk phone's call, sent; lParam: a CString*, "R|INBOUND|01012345678"
constexpr UINT WM_BANNER_OPTION_CHANGED = 0xA558;  // whether the user's banner moves
constexpr UINT WM_BLF_PANEL = 0xA564;  // of busy lamps. wParam 0: show or hide; 1: show; 2: lParam is the user's presence, 1 to 10

// What it opens for windows that stand below, and with what data.
enum class MainFunction {
    Phonebook = 3,
    Call = 4,           // Caller
    ReservedCall = 6,   // ReservedCallRequest
    WriteMessage = 9,   // _tagESTemplate: the recipient's name, number and customer key
    MessagePoints = 9,  // or _tagESTemplate::pointsHaveChanged as its news
    MessageLists = 10,  // which of them is in front: 0 sent, 1 reserved, 2 received
    CustomerCard = 11,  // Caller
    Message = 12,       // MessageResendRow
    CallBack = 13       // CallbackRequest
};

// Whom something is opened for, as far as they are known.
struct Caller {
    CString name{}, number{}, customerKey{};
    CString line{};  // the user's, by its user id; empty: the one that he works with
};

struct CallbackRequest {
    HWND list;        // hears by WM_OPEN_FUNCTION what becomes of it
    const char* row;  // of tr3020
};

void AskMainWindow(MainFunction function, const void* data = nullptr);
