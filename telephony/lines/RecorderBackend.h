#pragma once

#include "recordingapi/TapewiseApi.h"
#include "telephony/lines/LineBackend.h"

#include <map>

// A line whose calls the company's recording server reports. It only tells: the telephone itself takes no requests of ours.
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

    void wzLoginResultEvent(const CString& text) override;
    void wzLogoutResultEvent(const CString& text) override;
    void wzRecordInfoResultEvent(const CString& text) override;
    void wzChannelRingEvent(const CString& text) override;
    void wzChannelListEvent(const CString& text) override;
    void wzChannelOutEvent(const CString& text) override;

    void Connect();
    void StayConnected();
    void Tell(const TaggedText& event);
    void TellCall(const char* state, const TaggedText& call, const char* id, const char* number);

    CString m_extension, m_password;
    Told m_told;
    State m_state = State::Away;
    TimerId m_timer;
    std::map<CString, CString> m_recordings;  // by the call's key
    CTapewiseApiCtrl m_server;
    BackgroundWork m_work;
};
