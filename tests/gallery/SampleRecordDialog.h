#pragma once

#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/requests/Saving.h"

// A window that loads a record of the server and saves it: to copy for the next one. Here it is what the company calls its
// counselling types.
class SampleRecordDialog : public CESBaseDlgEx {
public:
    enum Item { Name = 100, SaveButton, CloseButton };
    SampleRecordDialog();

    bool HasUnsaved() const override { return Typed() != m_saved; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Show(const TrReply& record);
    void Save();

    CString Typed() const { return TypedText(Name).Trim(); }

    CString m_id;     // of the record; empty until there is one
    CString m_saved;  // as the server has it
    Saving m_saving{*this, Saving::Doubles};
};
