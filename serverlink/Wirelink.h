#pragma once

#include "platform/export.h"
#include "platform/types.h"

class CString;

// The connections to the operator's server, one for each logged-in user id. All of this is called from the thread of the windows.

// A record from the server for a window: wParam its transaction code, lParam the record, which is gone when the handler returns.
// Read it with TrReply.
constexpr UINT WM_SERVER_REPLY = 0x8150;
// The connection is lost; for the push window, and for those who wait for an answer. wParam 99: the same user logged in elsewhere;
// lParam 99.
constexpr UINT WM_SERVER_CLOSED = 0x8151;

// What the server tells unasked, and the loss of the connection, go to the push window. 1: connected.
PELTA_EXPORT int MTServerConnect(const char* id, HWND pushWindow, const char* address, const char* port);
PELTA_EXPORT int MTServerSend(const char* id, char* record, int length);  // 1: every byte went out
PELTA_EXPORT int MTServerDisConnect(const char* id);                      // 0: there was none
PELTA_EXPORT int ServerIsConnected(const char* id);

// The same for the store's current user.
PELTA_EXPORT int ServerConnect(HWND pushWindow, const char* address, const char* port);
PELTA_EXPORT int ServerSend(char* record, int length);
PELTA_EXPORT int ServerDisConnect();

PELTA_EXPORT void ServerDisConnectAll();
PELTA_EXPORT void SetParentHwnd(HWND pushWindow);      // of every open connection
PELTA_EXPORT int GetLocalIPAddress(CString* address);  // 0: nothing is connected
