#pragma once

#include "commondlg/calls/CESCallListDlg.h"
#include "commondlg/calls/ChangedMemos.h"

// The company's call memos, of which the chosen one can be changed or deleted.
class CESCallMemoDlg : public CESCallListDlg {
public:
    enum Item {
        Memo = 4059,
        DeleteButton = 4148,
        SearchText = 4152,
        SearchField = 4154,
        Extension = 4156,
        SaveButton = 4161,
        When = 4138,
        Number,
        UserName = 4141,
        UserExtension
    };

    CESCallMemoDlg();

    bool HasUnsaved() const override { return !m_drafts.empty(); }
    bool MayClose() override;

protected:
    const MessageTable& Messages() const override;
    BOOL OnInitDialog() override;
    std::optional<TrRequest> SearchRequest() override;
    std::vector<GridColumn> SheetColumns() const override;
    void OnPageLeft() override { KeepDraft(); }
    void OnPageShown() override { Choose(-1); }
    void OnMemoShown(int row) override;

private:
    void OnRowClicked(GridCell cell);
    void KeepDraft();
    void Choose(int row);
    void Save();
    void Delete();
    void Change(bool deletes, const CString& memo, const char* question);
    void OnChanged(const TrReply& reply);

    CString m_chosen;                     // the key of its call; empty: none
    std::map<CString, CString> m_drafts;  // what was typed and not saved, by the keys of the calls
    ChangedMemos m_changed{*this};
    PendingReply m_changing{*this};
};
