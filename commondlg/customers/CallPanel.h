#pragma once

#include "store/records.h"
#include "uibase/requests/PendingReply.h"

// The buttons for the call on a user's line, and the colleagues to whom it may go.
class CallPanel : public CESBaseDlgEx {
public:
    CallPanel();

    void ShowLineOf(const CString& userId, const CString& number);
    void LoadColleagues();  // to whom the line's calls may go
    void ShowHeld();        // whether the call is held

protected:
    const MessageTable& Messages() const override;

private:
    struct Line {
        CString userId, extension, number;
    };

    void OnUsers(const TrReply& reply);
    void OnColleagues(const TrReply& reply);
    void AddColleague(const CString& userId);

    void HangUp();
    void Hold();
    void Transfer();
    void Confer();
    void OpenPhonebook();
    CString Colleague() const;  // whom the user has chosen
    CString CallKey() const;

    PendingReply m_question{*this, PendingReply::Input::Free};
    _ESUserInfo m_lineUser;
    CString m_userId;
    CString m_userKey;
    CString m_number;  // that the card was opened for
    std::vector<Line> m_lines;
};
