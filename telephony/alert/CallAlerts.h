#pragma once

#include "telephony/alert/CallAlert.h"

#include <memory>

// The pop-ups that are open, each beside the one before.
class CallAlerts {
public:
    // What a line is to do with the call that its pop-up shows: "answer" and its kin.
    using UseLine = std::function<void(const AlertedCall& call, const char* what)>;
    explicit CallAlerts(UseLine useLine) : m_useLine(std::move(useLine)) {}

    void Tell(const TrReply& event);  // 0901 or 0999
    void Change(const CString& callKey, LineEvent::Phase phase);
    const std::vector<std::unique_ptr<CallAlert>>& Open() const { return m_alerts; }

private:
    void Show(const TrReply& event);
    void Do(const AlertedCall& call, CallAlert::Action action);
    void Close(const CString& callKey);
    void Arrange();

    UseLine m_useLine;
    std::vector<std::unique_ptr<CallAlert>> m_alerts;
};
