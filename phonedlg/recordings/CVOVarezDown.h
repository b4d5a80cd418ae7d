#pragma once

#include "uibase/requests/RecordingOptions.h"

// Where the main user's recordings are kept, and how often they are fetched.
class CVOVarezDown : public CESBaseDlgEx {
public:
    CVOVarezDown();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnOptions(const TrReply& reply);
    void OnSaved();
    CString TakeMinutes();
    void ShowFolder(const CString& folder);
    void ChooseFolder();
    void Save();

    CString m_folder, m_minutes;  // as they are being saved
    RecordingOptions m_options{*this};
};
