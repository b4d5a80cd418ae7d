#pragma once

#include "serverlink/Wirelink.h"
#include "transactions/login.h"
#include "transactions/TrRequest.h"

// Every user of the example companies has the same password, and logs in with the company's representative number.
inline TrRequest LoginRequest(const CString& userId, const CString& password = "1234", HWND replyTo = nullptr) {
    TrRequest request(1, tr0001::length, replyTo);
    request.Text(tr0001::userId, userId).Text(tr0001::password, password);
    request.Text(tr0001::representative, userId.Left(userId.GetLength() - 3) + "000");
    return request;
}

inline bool ConnectAndLogIn(const char* userId, const char* port, HWND pushWindow = nullptr) {
    return MTServerConnect(userId, pushWindow, "127.0.0.1", port) && LoginRequest(userId).Send(userId);
}
