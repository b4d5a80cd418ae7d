#pragma once

#include "common/keys.h"
#include "commondlg/calls/ChangedMemos.h"
#include "commondlg/calls/LongMemos.h"
#include "commondlg/counselling/RatedCall.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/PeriodBar.h"
#include "uibase/requests/CounsellingTypes.h"

class CESAddUserDlg;

// The calls with a customer, and the memo of each.
class CESAddUserSubScrDlg : public CESBaseDlgEx {
public:
    explicit CESAddUserSubScrDlg(const CESAddUserDlg& card);

    void ShowCallsOf(const CString& customerKey);
    void ClearPage();
    bool HasUnsaved() const override { return !Drafts().empty(); }
    bool SaveMemos();  // false: there is none to save
    void OnRated(const RatedCall& call);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    using Memos = std::map<CString, ChangedMemos::Memo, KeyOrder>;  // by the keys of their calls
    struct Call {
        CString key, userKey, number, begun;
        int state;
        CString resultCode;
        CString memo;
        bool isWhole;  // false: the list has only the first part of the text
    };

    void OnPeriodButton(WPARAM button, LPARAM);
    void OnDatePicked(WPARAM date, LPARAM);
    void Search();
    void TurnPage();
    void AskForPage();
    void OnCalls(const TrReply& reply);
    void AddCall(const TrRow& row);
    bool LooksFurtherBack();
    void OnTypes(const TrReply& reply);
    void ShowResult(int row);

    void OnCallChosen(GridCell cell);
    void OnMemo(const TrReply& reply);
    void ShowMemoInList(int row);
    void ShowChosen();
    Memos Drafts() const;
    void KeepDraft() { m_drafts = Drafts(); }
    CString TextOf(const Call& call) const;  // as the user has left it
    void SaveMemo();
    void Save(std::vector<ChangedMemos::Memo> memos);
    TrRequest SaveRequest(const CString& callKey, const CString& memo) const;
    void OnMemoSaved(const TrRow& request);
    void Leave();
    void Rate(GridCell cell);
    void ReserveCall();

    CWnd* List() const { return GetDlgItem(4050); }
    const Call* Chosen() const { return m_chosen < 0 ? nullptr : &m_calls[m_chosen]; }

    const CESAddUserDlg& m_card;
    PeriodBar m_period{*this};
    PendingReply m_search{*this};
    Saving m_saving{*this, Saving::Harmless};
    CounsellingTypes m_types{*this};
    LongMemos m_memos{*this};
    ChangedMemos m_changed{*this, m_saving};
    CString m_customerKey;
    std::vector<Call> m_calls;  // as the list shows them
    Memos m_drafts;             // what was typed and not saved, but for the chosen call
    int m_chosen = -1;
    int m_monthsToLookBack = -1;  // -1: the user has searched himself
};
