#pragma once

#include "uibase/dialog/PeriodBar.h"
#include "uibase/export/SheetExport.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/Saving.h"

class CGridworkMng;

// The numbers that have refused the company's messages; a refusal can be released.
class CESLetterRefListDlg : public CESBaseDlgEx {
public:
    CESLetterRefListDlg();

protected:
    const MessageTable& Messages() const override;

private:
    void OnPeriodButton(WPARAM id, LPARAM) { m_period.Press(id); }
    void OnPeriodPicked(WPARAM id, LPARAM) { m_period.Pick(id); }
    void Search();
    void OnRefusals(const TrReply& reply);
    void Release();
    void Export();
    void OnExportDone(WPARAM isWritten, LPARAM) { m_export.TellOutcome(isWritten); }

    void ShowCount(const CString& text);
    CGridworkMng& List() const;

    PeriodBar m_period{*this};
    PendingReply m_search{*this};
    Saving m_saving{*this, Saving::Doubles};
    SheetExport m_export{*this};
    bool m_isComplete = true;  // all blocks have come
    bool m_exports = false;    // as soon as they have
};
