#pragma once

#include "platform/window/queue.h"

// Controls and timers of the login window.
enum {
    Representative = 1000,
    UserId = 1005,
    Password = 1006,
    IdKept = 1008,
    PasswordKept = 1010,
    Connect = 1012,
    Close = 1013,
    IdNotKept = 1014,
    HomePage = 1017,
    RemoteSupport = 1018,
    PasswordMenu = 1019,
    PasswordNotKept = 1022,
};
constexpr UINT WM_SHOW_ERROR_TEXT = WM_APP + 2;
constexpr TimerId connectTimer = 5001, mainProgramTimer = 5002;
