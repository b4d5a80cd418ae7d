#pragma once

#include "main/screens/CallLog.h"
#include "main/screens/SubScreen.h"

#include <optional>

// The calls and messages of the user's lines since the login.
class CallScreen : public SubScreen {
public:
    explicit CallScreen(CESMainDlg& main);

    void TellCall(const TrReply& event);
    void TellMessage(const TrReply& event);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    Caller CallerAt(int row) const override { return m_log->CallerAt(row); }

private:
    void OnCustomer(const TrReply& card);

    std::optional<CallLog> m_log;
};
