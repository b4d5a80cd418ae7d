#pragma once

#include "common/FixedText.h"
#include "platform/types.h"

// The starter's window class and the main window's, by which other programs find them.
constexpr const char* starterWindowClass = "Bootbay Start Class";
constexpr const char* mainWindowClass = "Pelta Main Class";
constexpr const char* starterMutex = "Pelta";  // there while a starter runs

// What the main program tells the starter's window.
constexpr unsigned WM_STARTER_CLOSE = 0x8256;         // it is not needed any more
constexpr unsigned WM_STARTER_ERROR_TEXT = 0x8258;    // lParam: the window whose text says what went wrong
constexpr unsigned WM_STARTER_LOGIN_FAILED = 0x8264;  // its form is wanted again

// Registered; posted to everybody with the starter's window in wParam and lParam: files are about to be replaced, close yourself.
// Without a window: not any more.
constexpr const char* startRecoveryMessage = "Start Recovery Message";

// Everything that the starter and the main program tell each other when one starts the other: one argument of 152
// digits, which is good for one start and can be read once.
struct CommandRecord {
    FixedText<1> letter;          // of a restart: how the starter begins
    FixedText<10> starterWindow;  // who hears the messages above
    FixedText<20> userId;
    FixedText<20> password;
    FixedText<20> representative;
    FixedText<1> savesId;
    FixedText<1> savesPassword;
    FixedText<3> length{"076"};

    static constexpr int argumentLength = 152;

    CommandRecord() = default;
    explicit CommandRecord(const CString& argument);  // not valid when it isn't one
    bool IsValid() const;
    CString Argument() const;

    HWND Starter() const;
    void SetStarter(HWND window);
};
static_assert(sizeof(CommandRecord) == 76);
