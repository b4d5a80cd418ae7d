#pragma once

#include "common/keys.h"
#include "uibase/dialog/GridForm.h"
#include "uibase/export/SheetExport.h"
#include "uibase/requests/RowRests.h"

#include <map>
#include <set>

// How a list that comes page by page becomes a spreadsheet.
struct PagedSheet {
    Field page, total;  // of the request, and of its reply
    int pageSize;
    RowBlock rows;
    Field key, hasMore{};  // of a row; '1': its long text comes on its own
    std::vector<GridColumn> columns;
    Field wholeText{};  // in the reply that brings it
    CString path;
    std::function<void(TrRequest& page)> prepare = [](TrRequest&) {};  // what differs with the time
};

// The window's controls that show how far it is.
struct ExportControls {
    int button;  // can't be pressed meanwhile
    int count;   // a label, whose text goes on with it
};

// Saves a whole list as a spreadsheet: first its pages are fetched, then the long texts. The file has all or isn't written. Rows
// that are added meanwhile move others to the next page, where they come again.
// Requests for it are told from those for the window's lists by what stands in their first tag byte.
class PagedExport {
public:
    PagedExport(CESBaseDlgEx& window, SheetExport& sheet, ExportControls controls, RowRests::MakeRequest wholeText);

    bool IsBusy() const { return IsFetching() || m_writer.IsWriting(); }
    bool MayClose() const;                                  // asks first if the file wouldn't be written
    void Begin(PagedSheet sheet, const TrRequest& search);  // unless the last one is on its way still
    void TakePage(const TrReply& reply);
    void TakeRest(const TrReply& reply);

private:
    bool IsFetching() const { return m_question.IsWaiting() || m_rests.IsBusy(); }
    void AskForPage();
    void AddRow(const TrRow& row);
    void FetchLongTexts();
    void Write();
    void ShowState();

    CESBaseDlgEx& m_window;
    SheetExport& m_writer;
    const ExportControls m_controls;
    CString m_state;  // as it stands behind the count
    PendingReply m_question;
    RowRests m_rests;
    PagedSheet m_sheet{};
    std::optional<TrRequest> m_search;
    int m_page = 0;
    std::size_t m_total = 0;  // when the first page came
    SheetTable m_table;
    std::set<std::string> m_rows;                               // as they came: several may have one key, or none
    std::size_t m_whole = 0;                                    // with all their texts
    std::multimap<CString, std::size_t, KeyOrder> m_longTexts;  // the others, by their keys
};
