#pragma once

#include "store/records.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/PendingReply.h"

// Which web address is told of calls, and how.
class CESWebLinkSetup : public CESBaseDlgEx {
public:
    CESWebLinkSetup();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    void OnSettings(const TrReply& reply);
    void OnSaved(const TrReply& reply);
    void Show();
    void ShowState();
    void ShowExample();
    void Allow();
    void OnButton(WPARAM id, LPARAM);
    CString Text(int field) const;
    void Save();
    void Delete();

    _ESWebLinkInfo m_link;
    bool m_isLoaded = false;
    Choices<_ESWebLinkInfo> m_choices;
    PendingReply m_question{*this};
};
