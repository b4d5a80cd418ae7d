#pragma once

#include "commondlg/counselling/CodeList.h"
#include "uibase/requests/Saving.h"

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
    static constexpr int levels = 3;

    void OnFamilyChosen(GridCell cell);
    void ShowFamily();
    void OnCodeClicked(WPARAM grid, LPARAM cell);
    void OnNameTyped(WPARAM grid, LPARAM cell);
    void OnCodeButton(WPARAM button, LPARAM);
    void Add(int level);
    void Delete(int level);
    void DeleteUnlessAbove(int level, std::vector<CString> toCheck);
    bool HasChanges(int fromLevel) const;
    bool MayLoseChanges(int fromLevel);
    bool HasUnsaved() const override;

    void Load(int level);  // with the levels below it
    void ClearFrom(int level);
    TrRequest CodesRequest(int level, const CString& parent, bool isSaving) const;
    std::vector<TrRow> CodesIn(const TrReply& reply) const;
    void Save();
    void SaveNext();
    void DeleteCodes(int level);
    void SaveCodes(int level);
    void SaveBelow(int level);
    void LoadSaved(int level, std::function<void()> then);
    void Send(const TrRequest& request, std::function<void()> whenSaved);
    TrRequest SaveRequest(int level, bool isDeletion) const;
    CString ParentOf(int level) const;
    void Refuse(const char* why);

    Family m_family = Divisions;
    std::deque<CodeList> m_lists;  // plain families have the first only
    CString m_parents[levels];     // whose codes the lists show
    bool m_isPartGone = false;     // somebody else has deleted codes that were to be saved
    Saving m_saving{*this, Saving::Doubles};
};
