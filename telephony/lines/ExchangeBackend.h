#pragma once

#include "common/BackgroundWork.h"
#include "serverlink/RecordSocket.h"
#include "telephony/lines/LineBackend.h"

// A line of the telecom's exchange, over a connection of its own.
class ExchangeBackend : public LineBackend {
public:
    ExchangeBackend(const CString& line, const CString& password, Told told);
    ~ExchangeBackend() override;

    bool IsConnected() const override { return m_state == State::Ready; }
    bool Ask(const TaggedText& request) override;

private:
    enum class State { Away, Connecting, Ready, Locked };

    void Connect();
    void StayConnected();
    void Hear(const TaggedText& event);
    void Lose();

    CString m_line, m_password;
    Told m_told;
    State m_state = State::Away;
    DWORD m_begun = 0;  // when the connection was
    TimerId m_timer;
    BackgroundWork m_work;
    RecordSocket m_socket;
};
