#pragma once

#include "common/keys.h"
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

    bool HasUnsaved() const override { return !Drafts().empty(); }

protected:
    const MessageTable& Messages() const override;
    BOOL OnInitDialog() override;
    std::optional<TrRequest> SearchRequest() override;
    std::vector<GridColumn> SheetColumns() const override;
    void OnPageLeft() override { KeepDraft(); }
    void OnPageShown() override { Choose(-1); }
    void OnMemoShown(int row) override;

private:
    using Texts = std::map<CString, CString, KeyOrder>;  // by the keys of their calls

    void OnRowClicked(GridCell cell);
    Texts Drafts() const;
    void KeepDraft() { m_drafts = Drafts(); }
    void Choose(int row);
    void Save();
    void Delete();
    void Change(bool deletes, const CString& memo, const char* question);
    void Send(const TrRequest& change);
    void OnChanged(const TrRow& change, const CString& typed);

    CString m_chosen;  // the key of its call; empty: none
    Texts m_drafts;    // what was typed and not saved, but for the chosen call
    Saving m_saving{*this, Saving::Harmless};
    ChangedMemos m_changed{*this, m_saving};
};
