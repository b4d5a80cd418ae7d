#pragma once

#include "commondlg/messages/messagekinds.h"
#include "uibase/export/SheetExport.h"
#include "uibase/requests/RowRests.h"

// Saves a whole list of messages as a spreadsheet: first its pages are fetched, then the long texts. The file has all or isn't
// written.
class MessageExport {
public:
    explicit MessageExport(CESBaseDlgEx& window);

    void Begin(const MessageKind& kind, const TrRequest& search);
    void TakePage(const TrReply& reply);
    void TakeRest(const TrReply& reply);
    void TellOutcome(WPARAM isWritten) { m_sheet.TellOutcome(isWritten); }

private:
    static constexpr int asker = messageTabs;  // beside the window's lists

    void AskForPage();
    void AddRow(const TrRow& row);
    void Write();

    SheetExport m_sheet;
    PendingReply m_question;
    RowRests m_rests;
    const MessageKind* m_kind = nullptr;
    std::vector<GridColumn> m_columns;
    std::optional<TrRequest> m_search;
    int m_page = 0;
    SheetTable m_table;
    std::vector<CString> m_longTexts;  // the keys of their messages
    std::map<CString, std::size_t> m_rows;
};
