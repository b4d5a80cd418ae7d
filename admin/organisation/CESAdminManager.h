#pragma once

#include "admin/AdminDialog.h"
#include "admin/organisation/OrganisationReader.h"
#include "controls/tree/Branchview.h"
#include "uibase/dialog/CGridworkMng.h"

#include <map>

// The organisation chart of the user's own company: its sales branches and departments, and who works there. Each change goes to
// the server at once, made to what it has by then; after a refusal everything is shown as the server has it.
class CESAdminManager : public AdminDialog {
public:
    CESAdminManager();

    bool HasLine(const CString& userKey) const { return m_organisation.WithLine(userKey) != nullptr; }
    void AddLines(const std::vector<KeptRow>& lines);  // of tr9004, to the department that is shown

    int HighestDuty() const { return m_organisation.HighestDuty(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Load();
    void TakeDuties(const std::vector<TrReply>& blocks);
    void ShowLoaded();
    void EnableButtons();

    // Colleagues change the chart, too: what the user changes is read anew before.
    void ReadDepartments(std::function<void()> then);
    void ReadMembers(std::deque<int> departments, std::function<void()> then);
    void ReadAll(std::function<void()> then);
    void TellGone();  // what the user wanted to change
    void Send(std::deque<TrRequest> requests, std::function<void(const SavedRequests& saved)> whenDone = nullptr);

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
    void OnItemMoved(const TreeDropInfo_st& moved);
    void OnDropped(const TreeDropInfo_st& dropped);
    void MoveDepartment(int code, int parent);
    void SaveTree();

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
    void SendMembers(const char* mode, const std::vector<KeptRow>& members, int department, std::function<void()> then = nullptr);
    void SendChanged(const CString& userKey, Field field, const CString& text);
    void SaveOrder(int department);

    void ShowAddWindow();
    void AddTo(int department, const std::vector<KeptRow>& lines);
    void TellAdded(int count, int known);  // known: in a department already
    void ChangeDuties();
    CGridworkMng& List() const;

    Organisation m_organisation;
    std::vector<KeptRow> m_duties;
    std::map<int, HTREEITEM> m_items;  // by the codes of their departments
    int m_shown = 0;                   // the code of the department whose members are shown
    bool m_isLoaded = false;

    HWND m_addWindow = nullptr;  // the user may have closed it

    Saving m_saving{*this, Saving::Doubles};
    OrganisationReader m_reader{m_saving, m_user.companyId.Text(), m_organisation};
};
