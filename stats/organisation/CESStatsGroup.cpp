/*
 * Assigns users to the departments of a tree, and adds, renames and deletes departments there. The
 * tree is filled once m_departments has taken its reply, and choosing a department lists its users
 * through ShowMembers. Changes of departments go out as 6911 requests by Send or DeleteIfEmpty,
 * and their result is seen when the base loads the groups anew. Moved users go out as 6912 rows,
 * written by WriteMember.
 */
#include "stats/organisation/CESStatsGroup.h"

#include "stats/organisation/GroupInput.h"
#include "transactions/callgroups.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

using C = CESStatsGroup;

constexpr const char *unchosen = "그룹등록 유저", *saves = "2";

const DialogForm& Form() {
    using namespace tr6912::user;
    static const GridForm users =
        C::MemberList({{.head = "사용자명", .rate = 35, .align = ColumnAlign::Left, .field = name, .sort = ColumnSort::Texts},
                       {.head = "아이디", .rate = 33, .field = id, .sort = ColumnSort::Texts},
                       {.head = "내선번호", .rate = 25, .field = extension}});
    // The list of free users differs just in its first hint, so it's a changed copy.
    GridForm free = users;
    free.firstText = "통계그룹을 마우스 오른쪽 버튼으로 누르면 추가, 변경, 삭제할 수 있습니다.";
    static const DialogForm form = C::Form({"통계그룹정보 관리", "통계그룹", "통계그룹 설정", "그룹정보 미등록 유저", unchosen},
                                           426, GroupTreeControl({"변경", "추가", "삭제"}), free, users);
    return form;
}

CString CodeOf(const TreeGroup& department) {
    return "U" + department.family;
}

}  // namespace

const MessageTable& CESStatsGroup::Messages() const {
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_TREE_MENUCOMMAND, Groups, &C::OnMenu).On(WM_TREE_ENDLABELEDIT, Groups, &C::OnRenamed);
    return table;
}

CESStatsGroup::CESStatsGroup()
    : TreeAssignmentDialog(::Form(),
                           {.listed = tr6912::users,
                            .next = tr6912::next,
                            .key = tr6912::user::key,
                            .group = tr6912::user::code,
                            .saved = tr6912::saved},
                           "소속인원이 존재하므로 삭제할 수 없습니다.") {}

// The tree

void CESStatsGroup::LoadGroups() {
    m_departments.Load();
}

void CESStatsGroup::OnGroups(const TrReply& reply) {
    if (!m_departments.Take(reply)) return;
    ShowGroups(m_departments.Company(), m_departments.All());
}

void CESStatsGroup::OnChosen() {
    // The company's users can be seen but not moved. MembersOf then makes the same request for
    // both lists, and OnMembers divides the users by whether they have a code.
    ShowMembers(CString(unchosen) + " [" + m_chosen.name + "]", !IsCompany(m_chosen));
}

LRESULT CESStatsGroup::OnMenu(WPARAM, LPARAM lParam) {
    const PopupMenu_st& menu = *reinterpret_cast<const PopupMenu_st*>(lParam);
    const TreeGroup* found = m_tree.At(menu.item);
    // Asked before the command is looked at, because a change of departments ends in a reload that
    // clears the moves.
    if (!found || !MayLoseMoves()) return 0;
    // A copy, since the questions below keep messages running and m_tree may be filled anew before
    // they are answered.
    const TreeGroup department = *found;
    switch (menu.command) {
        case RenameCommand:
            if (IsCompany(department)) return Tell("회사명은 변경이 불가합니다."), 0;
            TreeEditLabel(GetDlgItem(Groups), menu.item);
            return 1;
        case AddCommand: return AddBelow(department), 0;
        case DeleteCommand: return Delete(department, menu.item), 0;
    }
    return 0;
}

// Changes of the departments

CString CESStatsGroup::FaultOf(const CString& name) const {
    if (name.IsEmpty()) return "부서명을 입력하세요.";
    if (name.GetLength() > tr6911::name.width) return "부서명이 최대길이(20자)를 초과하였습니다.";
    // Looks through the whole tree, so a name can't be used twice even below different heads.
    const bool isTaken = std::ranges::find(m_tree.All(), name, &TreeGroup::name) != m_tree.All().end();
    return isTaken ? "부서명 (" + name + ")은 존재합니다." : CString();
}

TrRequest CESStatsGroup::ChangeRequest(const char* mode) const {
    using namespace tr6911;
    // Adding and renaming both use mode "2": OnRenamed writes the id of the department, AddBelow
    // leaves it out.
    TrRequest request = CallGroupsRequest(6911, length, m_user.companyId.Text(), mode, m_hWnd);
    request.Text(kind, "0").Text(use, "1");
    return request;
}

void CESStatsGroup::AddBelow(const TreeGroup& department) {
    if (!department.IsHead()) return Tell("하위그룹에서는 부서를 추가할 수 없습니다.");
    static const DialogForm form = GroupInput::Form("부서 추가", {"부서명"});
    GroupInput input(*this, form, [this](const std::vector<CString>& texts) { return FaultOf(texts.front()); });
    if (input.DoModal() != IDOK) return;
    TrRequest request = ChangeRequest(saves);
    request.Text(tr6911::name, input.texts.front());
    // A department added below the company goes out without a code; below another department, that
    // one's code is written.
    if (!IsCompany(department)) request.Text(tr6911::code, CodeOf(department));
    Send({request}, "저장 완료");
}

// The tree shows the new name once the server has it.
LRESULT CESStatsGroup::OnRenamed(NMHDR& notification) {
    const TVITEM& item = static_cast<NMTVDISPINFO&>(notification).item;
    const TreeGroup* department = m_tree.At(item.hItem);
    // pszText is null when the user cancels the edit.
    if (!department || !item.pszText) return 0;
    const CString name = CString(item.pszText).Trim();
    // Must come before FaultOf, which would find the department's own name in the tree and call it
    // taken.
    if (name == department->name) return 0;
    const CString fault = FaultOf(name);
    if (!fault.IsEmpty()) return Tell(fault), 0;
    TrRequest request = ChangeRequest(saves);
    request.Text(tr6911::id, department->id).Text(tr6911::code, CodeOf(*department));
    request.Text(tr6911::upperCode, department->place).Text(tr6911::name, name);
    Send({request}, "저장 완료");
    return 0;
}

void CESStatsGroup::Delete(const TreeGroup& department, HTREEITEM item) {
    if (IsCompany(department)) return Tell("회사는 삭제할 수 없습니다.");
    // DeleteIfEmpty looks at the users of this department, so departments below it have to be
    // ruled out first.
    if (TreeItemHasChildren(GetDlgItem(Groups), item)) return Tell("하위부서가 존재하므로 삭제할 수 없습니다.");
    const TrRequest members = MembersOf(&department);
    TrRequest request = ChangeRequest("3");
    request.Text(tr6911::id, department.id);
    if (Confirms(*this, "해당 부서(" + department.name + ")를 삭제하시겠습니까?"))
        DeleteIfEmpty({members}, {request}, "삭제 되었습니다.");
}

// Its members

TrRequest CESStatsGroup::MembersOf(const TreeGroup* department) const {
    using namespace tr6912;
    // Without a department, or for the company, isOne is "0" and no code is written, which asks
    // for all users.
    const bool asksForOne = department && !IsCompany(*department);
    TrRequest request = CallGroupsRequest(6912, length, m_user.companyId.Text(), "1", m_hWnd);
    request.Text(isOne, asksForOne ? "1" : "0");
    if (asksForOne) request.Text(code, CodeOf(*department)).Text(upperCode, department->place);
    return request;
}

TrRequest CESStatsGroup::MembersRequest(bool ofChosen) const {
    return MembersOf(ofChosen ? &m_chosen : nullptr);
}

TrRequest CESStatsGroup::SaveRequest() const {
    return CallGroupsRequest(6912, tr6912::savedLength, m_user.companyId.Text(), saves, m_hWnd);
}

void CESStatsGroup::WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const {
    using namespace tr6912;
    row.Text(savedUser::key, member.Text(user::key));
    // A user who leaves goes out with the key alone. One who joins a department of family "12"
    // gets the code "U12" and the department's place as upperCode.
    if (isOfChosen) row.Text(savedUser::code, CodeOf(m_chosen)).Text(savedUser::upperCode, m_chosen.place);
}
