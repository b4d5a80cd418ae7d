#pragma once

#include "settings/options/OptionButtons.h"
#include "uibase/requests/RecordingOptions.h"

// What users set for themselves: where windows begin, how calls and messages pop up, and how the program starts.
class CESSetupBase : public CESBaseDlgEx {
public:
    CESSetupBase();
    bool HasUnsaved() const override { return m_isLoaded && Chosen() != m_saved; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnButton(WPARAM id, LPARAM);
    void ChooseLines();
    void Save();
    bool TakeSeconds();

    TrRequest BasicRequest(const char* mode) const;
    void TakeBasic(const TrRow& options) const;
    void FillUp();
    std::string Chosen() const;
    void Show();
    void OnSaved();
    bool KeepOnThisComputer();

    KeptRow m_basic{tr2007::length}, m_popup{tr3036::length};  // as the controls show them
    OptionButtons m_basicButtons, m_popupButtons;
    bool m_isLoaded = false;
    std::string m_saved;  // what was chosen then
    Saving m_saving{*this, Saving::Harmless, m_user.userId.Text()};
    RecordingOptions m_recording{*this};
};
