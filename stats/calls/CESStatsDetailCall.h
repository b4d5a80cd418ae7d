/*
 * Declares the dialog that searches, pages through and exports single calls. The item ids are
 * shared by its form, its message table and its handlers, and the members at the end carry a
 * search from the question to the shown list and the export.
 */
#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/GrowingItems.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/export/PagedExport.h"

class CounsellingTypes;

// The company's calls one by one, of up to sixty days.
class CESStatsDetailCall : public CESBaseDlgEx {
public:
    // The form places its controls by these ids and the message table routes by them, so a changed
    // value takes effect in both.
    enum Item {
        SearchButton = 1026,
        Grid = 1027,
        From = 4061,
        To = 4063,
        Today = 4068,
        DayBack = 4069,
        DayOn = 4070,
        Pages = 4073,
        ThisMonth = 4078,
        MonthBack = 4079,
        MonthOn = 4080,
        ExportButton = 4147,
        Count = 4150,
        Direction = 4162,
        State = 4163,
        SearchText = 4164,
        FromHour = 4166,
        ToHour = 4167,
        SearchField = 4169,
    };

    explicit CESStatsDetailCall(const CounsellingTypes& types);
    // The export decides, since it works with this dialog's members.
    bool MayClose() override { return m_export.MayClose(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnSize();
    void OnDateButton(WPARAM button, LPARAM);
    void OnDatePicked(WPARAM date, LPARAM);
    bool HasValidPeriod(int changed);
    Period ReadPeriod() const;
    void ShowPeriod(const Period& period);

    void Search();
    void AskForPage();
    void OnPage(const TrReply& reply);
    void Export();
    void OnExportDone(WPARAM isWritten, LPARAM);
    TrRequest SearchRequest() const;

    // Held by reference, so the types must outlive the dialog.
    const CounsellingTypes& m_types;
    GrowingItems m_growing{*this};
    std::optional<TrRequest> m_search, m_listed;  // whose pages are turned, and whose calls the user sees
    PendingReply m_question{*this, PendingReply::Input::Free};
    SheetExport m_sheet{*this, "고객정보"};
    // Must stay declared after m_sheet, which its constructor receives: members are built in the
    // order of declaration.
    PagedExport m_export{*this, m_sheet, {ExportButton, Count}, {}};
};
