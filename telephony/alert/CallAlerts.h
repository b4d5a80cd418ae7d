#pragma once

#include "telephony/alert/CallAlert.h"

#include <memory>

// The pop-ups that are open. Each stays where it is, so that nobody clicks on another one than he wanted to.
class CallAlerts {
public:
    // What a line is to do with the call that its pop-up shows: "answer" and its kin.
    using UseLine = std::function<void(const AlertedCall& call, const char* what)>;
    explicit CallAlerts(UseLine useLine) : m_useLine(std::move(useLine)) {}

    void Tell(const TrReply& event);  // 0901 or 0999
    void Tell(const LineEvent& event);

private:
    void Show(const TrReply& event);
    void Change(const CString& callKey, LineEvent::Phase phase, bool isNotMissed);
    std::unique_ptr<CallAlert> TakeClosed();
    CallAlert* Find(const CString& callKey) const;
    void Do(const AlertedCall& call, AlertSkin::Button button);
    void Close(const CallAlert& alert);
    void CloseThoseOfColleagues(const CString& number);

    UseLine m_useLine;
    AlertSkin m_skin;
    std::vector<std::unique_ptr<CallAlert>> m_open;  // as they rang
    std::vector<std::unique_ptr<CallAlert>> m_closed;
};
