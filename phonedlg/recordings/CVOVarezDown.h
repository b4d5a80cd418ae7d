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
    void OnOptions(const KeptRow& options);
    void KeepHere(const CString& folder, const CString& minutes);
    CString TakeMinutes();
    void ShowFolder(const CString& folder);
    void ChooseFolder();
    void Save();

    RecordingOptions m_options{*this};
};
