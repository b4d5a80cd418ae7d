#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/CompanySearch.h"
#include "uibase/requests/Saving.h"

// The operator's staff set which of a company's users log in with several lines: a main user's program takes the lines of the users
// below him along.
class CESAdminSetupMultiLogin : public CESBaseDlgEx {
public:
    enum Item { MakeMain = 4046, MakeSub, SaveButton, SearchButton = 4057, Free = 4087, Mains, Subs, UnmakeMain = 4189, UnmakeSub };
    CESAdminSetupMultiLogin();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct User {
        CString id, name, mainId, savedMainId;
        bool isMain = false;  // also one without users below him yet
    };

    void Search();
    void OnKind() { m_search.ChooseKind(); }
    void OnCompanies(const TrReply& reply) { m_search.Take(reply); }
    void OnLastPage() { m_search.GoOn(); }
    void OnCompany(GridCell cell);
    void OnSaved(const TrRow& sent);
    void OnMain(GridCell) { ShowSubs(); }
    void OnArrow(WPARAM button, LPARAM);
    void Save();
    void Read(HoldReason reason, std::function<void()> whenRead);
    void Take(const std::vector<TrReply>& blocks);
    void SendAssignments();

    void FocusShownCompany();
    void ShowUsers();
    void ShowSubs();
    void Fill(int list, const std::function<bool(const User& user)>& belongs);
    CGridworkMng& List(int item) const { return Control<CGridworkMng>(item); }
    const User* FocusedMain() const;
    void Change(int list, const std::function<void(User& user)>& change);  // of those that are ticked

    CompanySearch m_search;
    CString m_company;  // whose users these are
    CString m_main;     // whose further lines are shown
    std::vector<User> m_users;
    bool m_isLoaded = false, m_isChanged = false;
    Saving m_saving{*this, Saving::Harmless};
};
