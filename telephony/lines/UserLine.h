#pragma once

#include "telephony/Lineport.h"
#include "telephony/lines/CallReports.h"
#include "telephony/lines/LineBackend.h"

#include <deque>
#include <memory>
#include <vector>

// What the server's record of a call keeps beside what the exchange knows.
struct CallNote {
    CString number, customerKey;
    bool customerPopup = true;
    bool isReserved = false;
    CString text;
};

// The telephony of one logged-in user: the line's calls, told to the main window and reported to the server.
class UserLine {
public:
    using Told = std::function<void(const LineEvent& event)>;
    UserLine(const CString& userId, CallReports& reports, Told told);  // before the main window is

    bool HasTelephony() const { return m_backend && m_backend->TakesRequests(); }  // false: its product has none that we could use
    bool IsConnected() const { return m_backend && m_backend->IsConnected(); }
    bool IsCalling() const { return !m_calls.empty(); }
    bool Has(LineEvent::Phase phase) const;         // a call that does that
    LineEvent CallAtHand() const;
    LineEvent Find(const CString& callKey, const CString& number) const;

    void Call(const CString& number, const CallNote& note);
    void Answer();
    // No key: the call at hand. False: the line is away, and the user has been asked whether it should come back.
    bool Ask(const char* what, const CString& number = "", const CString& callKey = "");

private:
    struct LineCall : LineEvent {
        CallNote note;
        CString recording;
        CString answeredAt;  // yyyymmddhhmmss
        bool isBeingAnswered = false;
    };

    void Hear(const TaggedText& event);
    void HearOfCall(const TaggedText& event);
    void Decline(const CString& callKey);
    CallNote TakeNote();
    void LoseCalls();
    void Tell(const LineCall& call) const;
    void Report(const LineCall& call, const char* phase) const;

    CString m_userId;
    CallReports& m_reports;
    Told m_told;
    std::vector<LineCall> m_calls;
    std::deque<CallNote> m_notes;  // of the calls that were asked for and don't dial yet
    std::unique_ptr<LineBackend> m_backend;
};
