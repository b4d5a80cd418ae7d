// What the user changes of the departments.

#include "admin/organisation/CESAdminInput.h"
#include "admin/organisation/CESAdminManager.h"
#include "admin/organisation/chartform.h"
#include "transactions/longlists.h"
#include "uibase/messagebox/messages.h"

using namespace chart;

// A rename returns 1 and merely opens the edit field in the tree; the typed name arrives later in
// OnRenamed.
LRESULT CESAdminManager::OnTreeMenu(const PopupMenu_st& chosen) {
    if (!m_isLoaded) return 0;
    if (chosen.command == chart::Add) AddDepartment(CodeOf(chosen.item));
    if (chosen.command == chart::Delete) DeleteDepartment(CodeOf(chosen.item));
    if (chosen.command != chart::Rename) return 0;
    TreeEditLabel(GetDlgItem(Tree), chosen.item);
    return 1;
}

// Looks through the whole chart, not just the neighbours in the tree. On true the user has been
// told already, so callers simply return.
bool CESAdminManager::IsNameTaken(const CString& name) {
    if (!m_organisation.WithName(name)) return false;
    Tell(CString::Formatted("부서명 (%s)은 존재합니다.", name.GetString()));
    return true;
}

void CESAdminManager::AddDepartment(int parent) {
    // CodeOf gives 0 where no department was hit, so a parent of 0 means a new top entry, which
    // the dialog calls a branch.
    CESAdminInput input(this, parent == 0);
    if (input.DoModal() != IDOK || IsNameTaken(input.Name())) return;
    ReadDepartments([this, parent, name = input.Name()] {
        // Tested a second time because the first test used the chart as it was before this
        // reading, and a colleague may have taken the name since.
        if (IsNameTaken(name)) return;
        if (parent != 0 && !m_organisation.Find(parent)) return TellGone();
        constexpr int notYetNumbered = -1;
        // The new department goes into a copy, just to learn its place in the order.
        // m_organisation stays as the server has it until the save is done.
        Organisation after = m_organisation;
        after.Add({.code = notYetNumbered, .parent = parent, .name = name});
        SendDepartment("1", {.parent = parent, .name = name}, after.OrderOf(notYetNumbered));
    });
}

void CESAdminManager::DeleteDepartment(int code) {
    if (m_items[code] == TreeGetRootItem(GetDlgItem(Tree))) return Tell("최상위 부서는 삭제할수 없습니다.");
    // Departments first, then the members of this one, so that DeleteIfEmpty judges by fresh data.
    ReadDepartments([this, code] { ReadMembers({code}, [this, code] { DeleteIfEmpty(code); }); });
}

void CESAdminManager::DeleteIfEmpty(int code) {
    const Department* department = m_organisation.Find(code);
    if (!department) return TellGone();
    if (m_organisation.HasOthersBelow(code)) return Tell("하위 부서가 존재하므로 삭제할수 없습니다.");
    if (!department->members.empty()) return Tell("부서에 팀원이 존재하므로 삭제할수 없습니다.");
    // Copied before the question, so that what is sent does not hang on a pointer into
    // m_organisation while the question is open.
    const Department deleted = *department;
    const int order = m_organisation.OrderOf(code);
    if (Confirms(*this, CString::Formatted("해당 부서(%s)를 삭제하시겠습니까?", deleted.name.GetString())))
        SendDepartment("2", deleted, order);
}

// The tree shows the new name once the server has it.
LRESULT CESAdminManager::OnRenamed(NMHDR& edit) {
    const TVITEM& item = reinterpret_cast<const NMTVDISPINFO&>(edit).item;
    const Department* department = m_organisation.Find(CodeOf(item.hItem));
    // The tree passes a null text when the user cancels the edit; that becomes an empty name and
    // ends below without a request.
    const CString name = CString(item.pszText ? item.pszText : "").Trim();
    if (!department || name.IsEmpty() || name == department->name || IsNameTaken(name)) return 0;
    ReadDepartments([this, code = department->code, name] {
        // Parent and order come from the fresh reading, so a rename does not undo a move that a
        // colleague has made meanwhile.
        const Department* now = m_organisation.Find(code);
        if (!now) return TellGone();
        if (IsNameTaken(name)) return;
        SendDepartment("3", {.code = code, .parent = now->parent, .name = name}, m_organisation.OrderOf(code));
    });
    return 0;
}

// Mode "1" adds, "2" deletes and "3" renames.
void CESAdminManager::SendDepartment(const char* mode, const Department& department, int order) {
    TrRequest request(9102, tr9102::length, nullptr);
    request.Text(tr9102::mode, mode).Text(tr9102::companyId, m_user.companyId.Text());
    request.Number(tr9102::code, department.code).Number(tr9102::parent, department.parent);
    request.Text(tr9102::name, department.name).Number(tr9102::order, order);
    Send({request}, [this](const SavedRequests& saved) {
        const CString done = saved.front().request.Row().Text(tr9102::mode);
        // The answer to an addition brings the code of the new department. Kept in m_shown, it
        // makes ShowLoaded select that department.
        if (done == "1") m_shown = saved.front().answer.Number(tr9102::code);
        ReadDepartments([this, isDeleted = done == "2"] {
            ShowLoaded();
            // A deletion leaves a gap in the order numbers; SaveTree numbers the rest from 1
            // again.
            if (isDeleted) SaveTree();
        });
    });
}

void CESAdminManager::OnItemMoved(const TreeDropInfo_st& moved) {
    // A moved item gets a new handle, and m_items must follow or CodeOf would no longer find the
    // department. Items without a department give 0 and are skipped.
    if (const int code = CodeOf(moved.item)) m_items[code] = moved.created;
}

// A department, or the line of a member from the list.
void CESAdminManager::OnDropped(const TreeDropInfo_st& dropped) {
    const int target = CodeOf(dropped.target);
    if (dropped.value != 0) return MoveMember(dropped.text, target);
    // Both codes must be read before ShowTree, which replaces the tree items and so makes the
    // dropped handles useless.
    const int moved = CodeOf(dropped.item);
    ShowTree();  // as the server has it
    ReadDepartments([this, moved, target] { MoveDepartment(moved, target); });
}

void CESAdminManager::MoveDepartment(int code, int parent) {
    if (!m_organisation.Move(code, parent)) return TellGone();
    ShowTree();
    SaveTree();
}

void CESAdminManager::SaveTree() {
    const std::vector<const Department*> all = m_organisation.InOrder();
    if (all.empty()) return;
    TrRequest head(9101, tr9101::length, nullptr);
    head.Text(tr9101::companyId, m_user.companyId.Text());
    Send(InBlocks(head, tr9101::departments, static_cast<int>(all.size()), [&](TrWriter row, int i) {
        const Department& each = *all[i];
        using namespace tr9101::department;
        // Sends every department with its parent and its position counted from 1, so three
        // departments get 1, 2 and 3.
        row.Number(code, each.code).Number(parent, each.parent).Number(order, i + 1);
    }));
}
