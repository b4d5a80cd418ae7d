#pragma once

#include "store/records.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/PendingReply.h"

// When the other party of a call is shown a page.
class CESMakeAutoPavlet : public CESBaseDlgEx {
public:
    CESMakeAutoPavlet();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    void OnSettings(const TrReply& reply);
    void OnSaved(const TrReply& reply);
    void Show();
    void ShowState();
    void Allow();
    void OnButton(WPARAM id, LPARAM);
    CString ServiceDate() const;
    bool HasOwnNumber() const;
    bool ReadFields();  // false: the user is told what is wrong
    bool Complain(const char* why, int field);
    void Save();

    _ESAutoPavletInfo m_push;
    bool m_isLoaded = false;
    Choices<_ESAutoPavletInfo> m_choices;
    PendingReply m_question{*this};
};
