#pragma once

#include "settings/options/OptionButtons.h"
#include "store/users.h"
#include "uibase/requests/RecordingOptions.h"

// The way to the settings of the features that a company may have, and how the calls of the chosen line are recorded.
class CESSetupFancy : public CESBaseDlgEx {
public:
    CESSetupFancy();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnButton(WPARAM id, LPARAM);
    void OnDirection();
    void ChooseFolder();
    void Save();
    void ShowLoaded(const KeptRow& options);

    void UseServer(bool uses);
    void ChooseUsualPlace();
    void Show();
    void ShowPlace(const CString& place);
    CString Place() const;
    bool IsOnServer() const { return m_options.Meaning(tr3036::listenType) == RecordingPlace::Server; }

    const CString m_line = GetCurrentID();
    KeptRow m_options{tr3036::length}, m_saved{m_options};  // as the controls show them
    OptionButtons m_buttons;
    CString m_folder;  // while the recording server's address is shown
    bool m_isLoaded = false;
    bool m_mayChooseDirection = true;  // until recording is switched off here
    RecordingOptions m_recording{*this, m_line};
};
