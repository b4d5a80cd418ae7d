#pragma once

#include "platform/text/CString.h"

// What the login window remembers from one start to the next, in System/UserInfo.dat.
struct SavedLogin {
    CString userId, password, representative;
    bool savesId = true, savesPassword = false;

    static SavedLogin Load();
    void Save() const;
};

// What another program of the operator leaves for the first start of this one.
struct Handover {
    CString service{}, address{}, representative{}, type{};
    bool logsInByItself = false;  // only once the settings know about it

    static Handover Read();
    CString Product() const;  // of the user's line, as the server calls it; empty: not known
};
