#pragma once

#include "commondlg/counselling/CodeList.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/PendingReply.h"

#include <deque>

// The codes by which talks with customers are sorted: divisions, types, and a classification of three levels.
class CESCounselKind : public CESBaseDlgEx {
public:
    enum Item {
        Families = 4109,
        FirstTitle = 4110,
        FirstCodes = 4111,
        SecondCodes,
        ThirdCodes,
        SecondTitle,
        ThirdTitle,
        CloseButton = 4117,
        DeleteButton,  // of the first level; the next two numbers are the other levels'
        SaveButton = 4148,
        AddButton  // of the first level; the next two numbers are the other levels'
    };

    explicit CESCounselKind(CWnd* parent);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    enum Family { Divisions, Types, Classification };
    enum class Step { Delete, Save, Reload };  // of a level
    static constexpr int levels = 3;

    void OnFamilyChosen(GridCell cell);
    void ShowFamily();
    void OnCodeClicked(WPARAM grid, LPARAM cell);
    void OnNameTyped(WPARAM grid, LPARAM cell);
    void OnCodeButton(WPARAM button, LPARAM);
    void Add(int level);
    void Delete(int level);
    bool HasChanges(int fromLevel) const;
    bool MayLoseChanges(int fromLevel);
    bool HasUnsaved() const override;

    void Load(int level);  // with the levels below it
    TrRequest CodesRequest(int level) const;
    void AskForCodes(int level);
    void OnCodes(const TrReply& reply);
    void Save();
    void TakeStep();
    void SaveMerged(int level, const TrReply& now);
    void FinishStep();
    void OnSaved(const TrReply& reply);
    TrRequest SaveRequest(int level, Step step) const;
    CString ParentOf(int level) const;
    void Refuse(const char* why);

    Family m_family = Divisions;
    std::deque<CodeList> m_lists;  // plain families have the first only
    CString m_parents[levels];     // whose codes the lists show
    int m_loading = 0;
    std::deque<std::pair<int, Step>> m_steps;  // of a save, the first is on its way
    bool m_isPartGone = false;                 // somebody else has deleted codes that were to be saved
    LatestData m_latest{*this};
    PendingReply m_question{*this};
};
