#pragma once

#include "main/screens/CallLog.h"
#include "main/screens/SubScreen.h"

#include <optional>

// The calls and messages of the user's lines of the last days.
class CallScreen : public SubScreen {
public:
    explicit CallScreen(CESMainDlg& main);

    void TellCall(const TrReply& event);
    void TellMessage(const TrReply& event);
    CString NameOf(const CString& callKey) const { return m_log->NameOf(callKey); }  // the other party's; empty: not known
    void OnStoreLoaded() override;
    void OnCustomerSaved(const TrReply& card) override { OnCustomer(card); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    Caller CallerAt(int row) const override { return m_log->CallerAt(row); }

private:
    void OnCustomer(const TrReply& card);
    void AskForCalls();
    void OnCalls(const TrReply& reply);
    void AskForMessages();
    void OnMessages(const TrReply& reply);
    void OnMinute() { m_log->ShowTimes(); }

    std::optional<CallLog> m_log;
    int m_page = 0;
    std::size_t m_line = 0;           // whose messages are read
    bool m_asksForLastMonth = false;  // the server keeps this month's calls apart
};
