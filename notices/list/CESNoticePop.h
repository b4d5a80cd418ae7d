#pragma once

#include "transactions/TrReply.h"
#include "uibase/dialog/CESBaseDlgEx.h"

// A notice that pops up while the user works. One that announces a restart counts down, and restarts however it is closed.
class CESNoticePop : public CESBaseDlgEx {
public:
    explicit CESNoticePop(const TrReply& notice);
    static void Show(const TrReply& notice);  // once, though each of the user's lines hears of it

protected:
    BOOL OnInitDialog() override;
    void PostNcDestroy() override;
    const MessageTable& Messages() const override;

private:
    void CountDown();
    void ShowSeconds();

    const TrReply m_notice;
    const bool m_restarts;
    int m_seconds = 10;
};
