#pragma once

#include "phonedlg/messaging/SendRun.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CGridworkMng.h"

#include <set>

// What became of the messages that a window has sent. Further ones are added as long as it stands open.
class CVOVarezMsgResult : public CESBaseDlgEx {
public:
    // What the window that sends does with its recipients.
    struct Sender {
        std::function<void(const std::set<CString>& numbers)> remove;
        std::function<bool(const OutgoingMessage& rest)> handOn;  // who is kept for later; false: it may be sending to them
    };

    CVOVarezMsgResult(CWnd* owner, const CString& userId, Sender sender);
    void Add(const SendOutcome& outcome, const OutgoingMessage& message);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Sum {
        std::int64_t points = 0;
        int sent = 0, failed = 0;
    };
    void ShowSums() const;
    void NoteFailures(const std::vector<RecipientResult>& results, const OutgoingMessage& message);
    void RemoveUnanswered(const std::vector<RecipientResult>& answered);
    void RemoveRow(int row);
    void ShowRow(const RecipientResult& result) const;

    void OnCell(GridCell cell);
    void TickDone();
    void RemoveTicked();
    void KeepFailed();
    void ShowMessages();

    const CString m_userId;
    const Sender m_sender;
    std::vector<RecipientResult> m_results;  // as the rows of the list
    std::array<Sum, 3> m_sums;               // of SMS, LMS and MMS
    OutgoingMessage m_failed;                // the last one that somebody didn't get
    std::set<CString> m_without;             // the numbers of those who haven't got it
};
