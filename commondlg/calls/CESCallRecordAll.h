#pragma once

#include "commondlg/calls/CESCallListDlg.h"
#include "commondlg/counselling/RatedCall.h"
#include "uibase/requests/CounsellingTypes.h"

// The calls of the whole company, and what can be done with each.
class CESCallRecordAll : public CESCallListDlg {
public:
    enum class SearchBy { Everything, Customer, Number, Extensions, User };

    CESCallRecordAll(SearchBy searchBy, const CString& text);

    // A user who wants one such window only gets the first one again.
    static void Show(const CString& userId, SearchBy searchBy, const CString& text);
    void ApplySearch(SearchBy searchBy, const CString& text);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    std::optional<TrRequest> SearchRequest() override;
    std::vector<GridColumn> SheetColumns() const override;
    void OnPageShown() override;
    void OnMemoShown(int) override {}

private:
    void ShowSearch(SearchBy searchBy, const CString& text);
    void OnSearchByChosen();
    SearchBy ChosenSearchBy() const;
    CString TidiedText();
    bool MayBeSearched(SearchBy searchBy, const CString& text) const;

    void OnTypes(const TrReply& reply);
    void OnRated(const RatedCall& call);
    void ShowResult(int row);

    void CallBack(GridCell cell);
    void WriteMessage(GridCell cell);
    void OpenCard(GridCell cell);
    void Rate(GridCell cell);
    void Play(GridCell cell);

    SearchBy m_firstSearch;
    CString m_firstText;
    CString m_given;  // what another window has searched for, as the user may not see it
    CounsellingTypes m_types{*this};
};
