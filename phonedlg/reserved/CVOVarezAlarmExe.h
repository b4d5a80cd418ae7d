#pragma once

#include "phonedlg/reserved/ReservedCallDialog.h"

// Tells that a reserved call is due, and keeps what became of it.
class CVOVarezAlarmExe : public ReservedCallDialog {
public:
    explicit CVOVarezAlarmExe(const TrReply& event);  // tr0902

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Call();
    void ChooseOutcome(WPARAM button, LPARAM);
    bool IsChosen(int button) const;
    void OnMoment(WPARAM words, LPARAM text) override;
    CString Typed() const override;
    void Save() override;

    const TrReply m_event;
};
