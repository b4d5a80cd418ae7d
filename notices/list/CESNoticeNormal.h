#pragma once

#include "notices/list/KnownNotices.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/QuietQuestion.h"

// The notices for the user, with the text of one of them. The window appears once there is something to read.
class CESNoticeNormal : public CESBaseDlgEx {
public:
    static void Open(bool askedFor);  // false: it opens by itself

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    explicit CESNoticeNormal(bool askedFor);

    void AskSinceWhen();
    void AskForNotices();
    void OnFirstNotices(const TrReply& reply);
    void OnLastPage();
    void OnMoreNotices(const TrReply& reply);
    void Add(const TrReply& notices);
    void GiveUpUnanswered();
    void GiveUp(const CString& why);

    void ReadRow(int row);
    void OnRow(GridCell cell) { ReadRow(cell.row); }
    void OnText(const TrReply& reply);
    void OnDestroy();

    TrRequest ListRequest(HWND replyTo) const;
    CGridworkMng& List() const;

    const bool m_askedFor;
    KnownNotices m_known;
    CString m_registered;                // the company: it gets no notices from before that day
    std::optional<TrReply> m_lastBlock;  // when more follow
    int m_readRow = -1;
    QuietQuestion m_first;
    PendingReply m_more{*this, PendingReply::Input::Free};
    PendingReply m_reading{*this, PendingReply::Input::Free};
};
