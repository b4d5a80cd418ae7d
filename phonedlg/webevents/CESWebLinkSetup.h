#pragma once

#include "store/records.h"
#include "transactions/weblinks.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/Saving.h"

// Which web address is told of calls, and how.
class CESWebLinkSetup : public CESBaseDlgEx {
public:
    CESWebLinkSetup();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const { return WebLinkSettings(mode, m_user); }
    _ESWebLinkInfo Typed() const;
    TrRequest Written() const;  // as it would be saved
    std::string WrittenBytes() const;
    void TakeSettings(const TrReply& now);
    void Send(const TrRequest& request, const _ESWebLinkInfo& kept);
    void Show();
    void ShowState();
    void ShowExample();
    void Allow();
    void OnButton(WPARAM id, LPARAM);
    void Save();
    void Delete();

    _ESWebLinkInfo m_link;
    bool m_isLoaded = false;
    std::string m_settled;  // what was written when it was shown or saved
    Choices<_ESWebLinkInfo> m_choices;
    Saving m_saving{*this, Saving::Harmless};
};
