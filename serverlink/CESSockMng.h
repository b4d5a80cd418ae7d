#pragma once

#include "platform/text/CString.h"
#include "platform/window/queue.h"
#include "serverlink/KeepAlive.h"
#include "serverlink/RecordSocket.h"

#include <map>
#include <set>

class Dispatcher;

// One user's connection to the operator's server.
class CESSockMng {
public:
    CESSockMng(const char* id, HWND pushWindow, Dispatcher& dispatcher);
    ~CESSockMng();

    bool Connect(const char* address, const char* port);
    bool IsConnected() const { return m_socket.IsConnected(); }
    CString GetLocalIp() const { return m_socket.LocalAddress(); }
    void SetPushWindow(HWND window);

    bool SendPacket(char* record, int length);
    void TellAskers();  // that no answer will come

    // The dispatcher calls these. A handler may close this connection, so they end with its message.
    void DispatchPacket(std::span<char> record);
    void NotifyState();

private:
    void KeepPagingKey(std::string_view record);
    void InsertPagingKey(char* record, int length);
    void StayAlive();

    std::string m_userIdField;
    HWND m_pushWindow = nullptr;
    std::string m_pushWindowDigits;
    Dispatcher& m_dispatcher;
    RecordSocket m_socket;
    CString m_localAddress;
    bool m_loginElsewhere = false;
    std::map<std::string, std::string> m_pagingKeys;  // by the window's digits
    std::multiset<HWND> m_askers;                     // of what is unanswered
    KeepAlive m_keepAlive;
    TimerId m_keepAliveTimer = 0;
};
