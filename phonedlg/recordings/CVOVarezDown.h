#pragma once

#include "transactions/options.h"
#include "uibase/requests/PendingReply.h"

// Where the main user's recordings are kept, and how often they are fetched.
class CVOVarezDown : public CESBaseDlgEx {
public:
    CVOVarezDown();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    void OnOptions(const TrReply& reply);
    void OnSaved();
    CString TakeMinutes();
    void ShowFolder(const CString& folder);
    void ChooseFolder();
    void Save();

    RecordingSettings m_options;  // the others go back as they came
    CString m_folder, m_minutes;  // as they are being saved
    PendingReply m_question{*this};
};
