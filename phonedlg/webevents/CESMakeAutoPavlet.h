#pragma once

#include "store/records.h"
#include "uibase/dialog/choices.h"
#include "uibase/requests/Saving.h"

// When the other party of a call is shown a page.
class CESMakeAutoPavlet : public CESBaseDlgEx {
public:
    CESMakeAutoPavlet();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    _ESAutoPavletInfo Typed() const;  // a time that can't be read is blank
    TrRequest Written() const;        // as it would be saved
    std::string WrittenBytes() const;
    void TakeSettings(const TrReply& now);
    void OnSaved(const TrReply& reply, const std::string& sent);
    void Show();
    void ShowState();
    void Allow();
    void OnButton(WPARAM id, LPARAM);
    CString ServiceDate() const;
    bool HasOwnNumber() const;
    bool IsWhole(const _ESAutoPavletInfo& push);  // false: the user is told what is wrong
    bool Complain(const char* why, int field);
    void Save();

    _ESAutoPavletInfo m_push;
    bool m_isLoaded = false;
    std::string m_settled;  // what was written when it was shown or saved
    Choices<_ESAutoPavletInfo> m_choices;
    Saving m_saving{*this, Saving::Harmless};
};
