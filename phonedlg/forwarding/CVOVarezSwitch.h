#pragma once

#include "phonedlg/dialling/DialPadDialog.h"
#include "store/records.h"
#include "uibase/requests/PendingReply.h"

// Forwards the line's calls to another number, but for the hours of each weekday when the user is there.
class CVOVarezSwitch : public DialPadDialog {
public:
    explicit CVOVarezSwitch(const CString& userId);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Register();
    void Release();
    void Keep(const CString& number, const std::vector<_ESFWDExceptInfo>& exceptions);

    void Search();
    void OnUsers(const TrReply& reply);

    void AddException();
    void ShowExceptions();
    void OnExceptionClick(GridCell cell);
    void Edit(const _ESFWDExceptInfo& exception);
    int TimeIn(int hours, int minutes) const;  // HHMM; negative: not a time

    std::vector<_ESFWDExceptInfo> m_exceptions;  // one for a weekday at most
    PendingReply m_question{*this};
};
