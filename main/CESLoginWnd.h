#pragma once

#include "main/ServerSession.h"
#include "platform/window/CWnd.h"
#include "transactions/BlockKeys.h"

// Logs in before there is a main window. Nobody sees it: the starter's window tells the user what it has to say.
class CESLoginWnd : public CWnd {
public:
    CESLoginWnd(ServerSession& session, HWND starter) : m_session(session), m_starter(starter) {}

    bool LogIn();

protected:
    const MessageTable& Messages() const override;

private:
    enum class State { Waiting, LoggedIn, Failed };

    void OnLogin(const TrReply& reply);
    void OnLines(const TrReply& reply);
    void OnServerClosed();
    void OnTimeOut();
    void Fail(const char* text);  // which the starter shows

    ServerSession& m_session;
    HWND m_starter;
    State m_state = State::Waiting;
    BlockKeys m_lineKeys;
};
