#pragma once

#include "recordingapi/TapewiseApi.h"
#include "telephony/lines/LineBackend.h"

#include <map>

// A line whose calls the company's recording server reports. It only tells: the telephone itself takes no requests of ours. While
// the connection is broken its calls go on; afterwards the server says which are being recorded.
class RecorderBackend : public LineBackend, private RecordingEvents {
public:
    static bool ReportsCallsOf(const CString& userId);

    RecorderBackend(const CString& userId, const CString& password, Told told);
    ~RecorderBackend() override;

    bool IsConnected() const override { return m_state == State::Ready; }
    bool TakesRequests() const override { return false; }
    bool Ask(const TaggedText&) override { return false; }

private:
    enum class State { Away, Connecting, Ready, Refused };
    struct Call {
        CString number, recording;
        bool wasCalled = false, talks = false;
        bool isConfirmed = true;  // false: it may have ended while the server was away
    };

    void wzLoginResultEvent(const CString& text) override;
    void wzLogoutResultEvent(const CString& text) override;
    void wzLineStateResultEvent(const CString& text) override;
    void wzRecordInfoResultEvent(const CString& text) override;
    void wzChannelRingEvent(const CString& text) override;
    void wzChannelListEvent(const CString& text) override;
    void wzChannelOutEvent(const CString& text) override;

    void Connect();
    void StayConnected();
    bool IsLongLost() const;
    void EndUnconfirmedCalls();
    void Tell(const TaggedText& event);
    void TellCall(const char* state, const TaggedText& call, const char* id, const char* number);
    void TellCall(const char* state, const CString& key);

    CString m_extension, m_password;
    Told m_told;
    State m_state = State::Away;
    DWORD m_begun = 0, m_lost = 0;  // when the connection was
    TimerId m_timer;
    std::map<CString, Call> m_calls;  // by their keys
    CTapewiseApiCtrl m_server;
    BackgroundWork m_work;
};
