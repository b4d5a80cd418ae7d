#pragma once

#include "commondlg/callbacks/callbackstates.h"
#include "commondlg/lists/CESPeriodListDlg.h"

// Who asked to be called back, and what became of it.
class CESCBListDlg : public CESPeriodListDlg {
public:
    enum Item {
        CallButton = 4097,
        SearchField = 4137,
        Line = 4140,
        AskedOnLine = 4144,
        DoneBy = 4181,
        AskedAt = 4189,
        Number = 4190,
        DoneAt = 4191,
        SearchText = 4197,
        State = 4199
    };

    CESCBListDlg();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Search() override;
    void Export() override;

private:
    enum SearchBy { Everything, CustomerName, PhoneNumber, User };

    void OnLines(const TrReply& reply);
    void AskForPage();
    void OnRequests(const TrReply& reply);
    bool IsSearched(const TrRow& request) const;
    void ShowFound();
    void OnRowClicked(GridCell cell);
    void ShowDetails(int row);
    void OnRowOpened(GridCell cell);
    void CallBack();
    void OnHandled(WPARAM what, LPARAM key);

    PendingReply m_lines{*this, PendingReply::Input::Free}, m_question{*this, PendingReply::Input::Free};
    std::optional<TrRequest> m_search;
    Period m_searched;
    SearchBy m_searchBy = Everything;
    CString m_searchText;
    CallbackPages m_pages;
    int m_nextPage = 0;
    bool m_isComplete = true;             // all pages have come
    bool m_exports = false;               // as soon as they have
    std::vector<std::string> m_requests;  // as the list shows them
};
