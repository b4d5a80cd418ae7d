#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/export/SheetExport.h"
#include "uibase/requests/PendingReply.h"

// A window that lists what there is of a period: its dates and their buttons, a search, a count, and a spreadsheet of what was
// found. Its form has the controls of WithPeriod and these.
class CESPeriodListDlg : public CESBaseDlgEx {
public:
    enum ListItem { ListGrid = 4050, ExportButton = 4147, Count = 4150, SearchButton = 4153 };

protected:
    explicit CESPeriodListDlg(const DialogForm& form);
    static const MessageTable& Table();

    virtual void Search() = 0;
    virtual void Export() = 0;

    CGridworkMng& List() const { return Control<CGridworkMng>(ListGrid); }

    PeriodBar m_period{*this};
    SheetExport m_sheet{*this};

private:
    void OnPeriodButton(WPARAM id, LPARAM);
    void OnPeriodPicked(WPARAM id, LPARAM);
    void OnExportDone(WPARAM isWritten, LPARAM);
};
