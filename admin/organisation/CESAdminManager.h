#pragma once

#include "admin/AdminDialog.h"
#include "admin/organisation/OrganisationReader.h"
#include "controls/tree/Branchview.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/PendingReply.h"
#include "uibase/requests/RequestSeries.h"

#include <map>

// The organisation chart of the user's own company: its sales branches and departments, and who works there. Each change goes to
// the server at once, made to what it has by then; after a refusal everything is shown as the server has it.
class CESAdminManager : public AdminDialog {
public:
    CESAdminManager();

    bool HasLine(const CString& userKey) const { return m_organisation.WithLine(userKey) != nullptr; }
    void AddLines(const std::vector<KeptRow>& lines);  // of tr9004, to the department that is shown

    void ReadAllMembers(std::function<void()> then);
    int HighestDuty() const { return m_organisation.HighestDuty(); }
    // Each member with one of the two duties gets the other one: here, and at the server by these requests.
    std::deque<TrRequest> ExchangeDuties(int duty, int other);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Load();
    void OnDuties(const TrReply& reply);
    void ShowLoaded();
    void EnableButtons();

    // Colleagues change the chart, too: what the user changes is read anew before.
    void ReadDepartments(std::function<void()> then);
    void ReadMembers(std::deque<int> departments, std::function<void()> then);
    void TellGone();  // what the user wanted to change

    // Whether a change has been made. A refused one is undone by what the server has.
    bool IsDone(PendingReply& question, const TrReply& reply) {
        const HWND window = m_hWnd;
        if (!question.Awaits(reply)) return false;
        if (question.Accepts(reply)) return true;
        if (IsWindow(window)) Load();
        return false;
    }

    void ShowTree();
    void AddItem(const Department& department);
    LRESULT OnSelected(NMHDR& selection);
    void Select(int code);
    int CodeOf(HTREEITEM item) const;  // 0: none
    const Department* Shown() const { return m_organisation.Find(m_shown); }

    LRESULT OnTreeMenu(const PopupMenu_st& chosen);
    bool IsNameTaken(const CString& name);  // which the user is told
    void AddDepartment(int parent);
    void DeleteDepartment(int code);
    LRESULT OnRenamed(NMHDR& edit);
    void DeleteIfEmpty(int code);
    void SendDepartment(const char* mode, const Department& department, int order);
    void OnDepartmentChanged(const TrReply& reply);
    void OnItemMoved(const TreeDropInfo_st& moved);
    void OnDropped(const TreeDropInfo_st& dropped);
    void MoveDepartment(int code, int parent);
    bool SaveTree();  // false: it couldn't be sent
    void OnSaved(SeriesEnd end);

    void ShowMembers();
    const KeptRow* MemberAt(int row) const;  // none: there is no such row
    void OnRow(GridCell cell);
    void OnRightClick(GridCell cell);
    void OnDutyChosen(GridCell cell);
    void OnMobileTyped(GridCell cell);
    void ChangeMember(const KeptRow& member, Field field, const CString& text);
    LRESULT OnRowDropped(WPARAM, LPARAM fromAndTo);
    void DeleteTicked();
    void Delete(std::vector<KeptRow> members);
    void MoveMember(const CString& userKey, int target);
    void SendMembers(const char* mode, std::vector<KeptRow> members, int department, bool moves = true);
    std::deque<TrRequest> MemberRequests(const char* mode, const std::vector<PlacedMember>& members, bool moves) const;
    void OnMemberKeys(const TrReply& reply);
    void OnMembersChanged(SeriesEnd end);
    bool SaveOrder(int department);  // false: it couldn't be sent

    void ShowAddWindow();
    void AddTo(int department, const std::vector<KeptRow>& lines);
    void TellAdded(int count);
    void ChangeDuties();
    CGridworkMng& List() const;

    Organisation m_organisation;
    std::vector<KeptRow> m_duties;
    std::map<int, HTREEITEM> m_items;  // by the codes of their departments
    int m_shown = 0;                   // the code of the department whose members are shown
    bool m_isLoaded = false;

    std::vector<KeptRow> m_changed;  // members as they will be once the server has agreed
    int m_knownLines = 0;            // chosen to be added, but in a department already
    HWND m_addWindow = nullptr;      // the user may have closed it

    OrganisationReader m_reader{*this, m_user.companyId.Text(), m_organisation};
    PendingReply m_loading{*this}, m_departmentChange{*this};
    RequestSeries m_treeSaving{*this, &CESAdminManager::OnSaved}, m_orderSaving{*this, &CESAdminManager::OnSaved};
    RequestSeries m_memberChange{*this, &CESAdminManager::OnMembersChanged, &CESAdminManager::OnMemberKeys};
};
