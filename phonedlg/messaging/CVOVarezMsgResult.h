#pragma once

#include "phonedlg/messaging/SendRun.h"
#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CGridworkMng.h"

#include <set>

// What became of the messages that a window has sent. Further ones are added as long as it stands open.
class CVOVarezMsgResult : public CESBaseDlgEx {
public:
    using Remove = std::function<void(const std::set<CString>& numbers)>;  // from the recipients of the window that sends

    CVOVarezMsgResult(CWnd* owner, const CString& userId, Remove remove);
    void Add(const SendOutcome& outcome, const CString& text);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Sum {
        std::int64_t points = 0;
        int sent = 0, failed = 0;
    };
    void ShowSums() const;
    void RemoveUnanswered(const std::vector<RecipientResult>& answered);
    void RemoveRow(int row);
    void ShowRow(const RecipientResult& result) const;

    void OnCell(GridCell cell);
    void TickDone();
    void RemoveTicked();
    void KeepFailed();
    void ShowMessages();

    const CString m_userId;
    const Remove m_remove;
    std::vector<RecipientResult> m_results;  // as the rows of the list
    std::set<CString> m_failed;              // numbers that got nothing the last time
    std::array<Sum, 3> m_sums;               // of SMS, LMS and MMS
    CString m_text;
};
