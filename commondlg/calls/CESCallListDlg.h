#pragma once

#include "common/RowAt.h"
#include "commondlg/calls/LongMemos.h"
#include "commondlg/lists/CESPeriodListDlg.h"
#include "transactions/calls.h"
#include "uibase/export/PagedExport.h"

// What the lists of calls differ in; otherwise their transactions are alike.
struct CallListKind {
    int pageSize;
    RowBlock rows;
    Field key, memo, hasMore;  // of a row
    Field olderRecords;        // of the search: those of this month are kept apart
    int memoColumn;            // of the list
    const char* fileName;
};

// Calls with their memos, page by page.
class CESCallListDlg : public CESPeriodListDlg {
public:
    static constexpr int Pages = 4073;

    bool MayClose() override { return m_export.MayClose(); }

protected:
    struct Call {
        std::string row;
        CString memo;
        bool isWhole;  // false: the list has only the first part of the text

        TrRow Row() const { return TrRow(row); }
    };

    CESCallListDlg(const DialogForm& form, const CallListKind& kind);
    static const MessageTable& Table();

    virtual std::optional<TrRequest> SearchRequest() = 0;  // but for the page and the month; none: there is nothing to search for
    virtual std::vector<GridColumn> SheetColumns() const = 0;
    virtual void OnPageLeft() {}  // its calls are there still
    virtual void OnPageShown() {}
    virtual void OnMemoShown(int row) = 0;

    void Search() override;
    void Export() override;

    Call* CallAt(int row) { return RowAt(m_calls, row); }
    const Call* CallAt(int row) const { return RowAt(m_calls, row); }
    int RowOf(const CString& callKey) const;  // -1: it isn't listed
    int CallCount() const { return static_cast<int>(m_calls.size()); }
    void ShowMemo(int row);
    void RemoveCall(int row);
    void FetchMemo(int row) { m_memos.FetchNext(m_calls[row].Row().Text(m_kind.key)); }

private:
    void AskForPage();
    void OnPage(const TrReply& reply);
    void OnMemo(const TrReply& reply);
    CString FirstDay() const { return m_search->Row().Text(tr3005::from); }  // of what was searched for
    void MarkMonth(TrRequest& request) const;

    const CallListKind& m_kind;
    std::vector<Call> m_calls;  // as the list shows them
    std::optional<TrRequest> m_search;
    PendingReply m_question{*this, PendingReply::Input::Free};
    LongMemos m_memos{*this};
    PagedExport m_export;
};
