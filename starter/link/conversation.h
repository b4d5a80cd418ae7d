#pragma once

#include "starter/link/CMySocket.h"

// What the starter and the operator's servers say to each other until the user is logged in. All of it throws StarterErrors.

struct LoginDetails {
    CString userId, password, representative;
    CString product{}, address{};  // of the line, as an outside launcher has left them
};

// Asks the directory server where the company's server stands and writes it into the settings, for the main program too.
void LookupCompanyServer(CMySocket& connection, const CString& representative);
// The same, and connects to it.
void ConnectToCompanyServer(CMySocket& connection, const CString& representative);
void ConnectToDirectoryServer(CMySocket& connection);

void Login(CMySocket& connection, const LoginDetails& details, HWND window);
// The directory server learns a new password, and takes it from who is logged in at the company's server with the old one.
void ChangePassword(CMySocket& directory, CMySocket& company, const LoginDetails& details, const CString& newPassword, HWND window);
