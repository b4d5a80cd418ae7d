#pragma once

#include "common/StopSignal.h"
#include "web/WebAddress.h"

#include <vector>

// What a web server is asked; only over http and https, and its certificate has to be good. It isn't sent on to other addresses.
struct WebRequest {
    CString address;
    std::vector<CString> headers{};  // "Name: value"
    bool isPost = false;
    std::string body{};
    int seconds = 30;  // until the whole reply is there
};
WebRequest Get(const char* address);
WebRequest PostForm(const char* address, const WebForm& form);

struct WebReply {
    int status = 0;  // 0: there was no answer, or not all of it
    bool hasBegun = false;
    std::string body;
    CString error;  // why not

    bool IsGood() const { return status >= 200 && status < 300; }
};

// Waits for the reply, on a thread where no window does; see Errands.
WebReply Fetch(const WebRequest& request, const StopSignal& stop);
