#pragma once

#include "commondlg/counselling/CounselFilters.h"
#include "commondlg/lists/CESPeriodListDlg.h"
#include "uibase/requests/RowRests.h"
#include "uibase/requests/Saving.h"

// What was talked about with customers; the chosen talk can be changed or deleted.
class CESCounselListDlg : public CESPeriodListDlg {
public:
    CESCounselListDlg();

    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;
    void Search() override;
    void Export() override;

private:
    struct Texts {
        CString title, text;
        bool operator==(const Texts&) const = default;
    };
    struct Talk {
        std::string row;
        CString key;
        Texts saved, draft;  // draft: as the user has left them
        bool isWhole;        // false: the list has only the first part of the text

        TrRow Row() const { return TrRow(row); }
    };

    void OnUsers(const TrReply& reply);
    void OnPlainCodes(const TrReply& reply) { m_filters.TakePlainCodes(reply); }
    void OnLevel(const TrReply& reply) { m_filters.TakeLevel(reply); }
    void OnComboPicked(WPARAM combo, LPARAM);

    void OnTalks(const TrReply& reply);
    TrRequest WholeTextRequest(const CString& key) const;
    void OnWholeText(const TrReply& reply);
    std::vector<CString> HalfTexts() const;  // the keys of their talks
    void WriteSheet();
    void ShowUser(int row);

    void OnRowClicked(GridCell cell);
    void OpenCard(GridCell cell);
    Texts DraftOf(const Talk& talk) const;
    void KeepDraft();
    void Choose(int row);
    Talk* Chosen() { return RowOf(m_chosen) < 0 ? nullptr : &m_talks[RowOf(m_chosen)]; }
    int RowOf(const CString& key) const;
    void Save();
    void Delete();
    void Change(const char* mode, const Texts& texts, const char* question);
    void MergeTitle(const TrRequest& change, const Talk& shown);
    void MergeText(const TrRequest& change, const Talk& shown);
    bool Merge(TrRequest& change, Field field, const CString& shown, const CString& now) const;
    void Send(const TrRequest& change, const Texts& typed);
    void OnChanged(const TrRow& change, const Texts& typed);

    CounselFilters m_filters{*this};
    Saving m_saving{*this, Saving::Doubles};
    PendingReply m_question{*this, PendingReply::Input::Free};
    RowRests m_texts;
    std::vector<Talk> m_talks;  // as the list shows them
    CString m_chosen;           // a talk's key
    bool m_isComplete = true;   // all talks of the search have come
    bool m_exports = false;     // as soon as all texts are there
};
