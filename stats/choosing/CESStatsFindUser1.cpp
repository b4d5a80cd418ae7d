/*
 * Lets the user pick users department by department into a second list and returns the ticked ones
 * of that list. When the dialog opens it loads the departments, then the users of the whole
 * company, and from these rebuilds the earlier choice. Until this first load is complete, clicks
 * in the tree are ignored and saving isn't allowed. Later each chosen department replaces the left
 * list, while the right one changes through the arrows.
 */
#include "stats/choosing/CESStatsFindUser1.h"

#include "transactions/callgroups.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

using namespace tr6912;

namespace {

using C = CESStatsFindUser1;

const DialogForm& Form() {
    const GridForm list{
        .columns = {{.rate = 7, .kind = ColumnKind::Check, .ticksAll = true},
                    {.head = "사용자명", .rate = 35, .align = ColumnAlign::Left, .field = user::name, .sort = ColumnSort::Texts},
                    {.head = "아이디", .rate = 33, .field = user::id, .sort = ColumnSort::Texts},
                    {.head = "내선번호", .rate = 25, .field = user::extension}},
        .headBack = RGB(229, 243, 247),
        .emptyText = "사용자가 없습니다."};
    // The right list starts as a copy, so both have the same columns; rows are copied from one to
    // the other and must fit in each.
    GridForm chosen = list;
    chosen.emptyText = "화살표로 조회할 사용자를 추가하세요.";
    static const DialogForm form("사용자 조회 설정", 656, 305,
                                 {
                                     {C::Tree, 15, 26, 143, 237, GroupTreeControl()},
                                     {C::UsersCaption, 177, 24, 211, 13, TextLabel("소속 그룹 사용자")},
                                     {C::Users, 177, 40, 211, 224, Becomes<CGridworkMng>(list)},
                                     {C::AddButton, 401, 116, 18, 17, IconButton("btn_right", "조회 대상에 추가")},
                                     {C::RemoveButton, 401, 160, 18, 17, IconButton("btn_left", "조회 대상에서 삭제")},
                                     {C::ChosenCaption, 431, 24, 211, 13, TextLabel("사용자 조회 대상")},
                                     {C::Chosen, 431, 40, 211, 224, Becomes<CGridworkMng>(chosen)},
                                     {1027, 286, 277, 42, 17, Becomes<CESFlatButton>("저장")},
                                     {1031, 332, 277, 41, 17, Becomes<CESFlatButton>("종료")},
                                     {4193, 9, 9, 156, 260, GroupBox("그룹")},
                                     {4072, 172, 9, 478, 260, GroupBox("사용자 설정")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESStatsFindUser1::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 6911, &C::OnDepartments)
                                          .On(WM_SERVER_REPLY, 6912, &C::OnUsers)
                                          .On(WM_TREE_SELCHANGED, Tree, &C::OnDepartment)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, RemoveButton, &C::Remove);
    return table;
}

// Both lists keep whole rows of the reply under the same key and length, which Add and
// CopyTickedTo build on.
CESStatsFindUser1::CESStatsFindUser1(TargetChoice choice)
    : ChoosingDialog(Form(), std::move(choice)), m_users(user::key, users.rowLength), m_chosen(user::key, users.rowLength) {}

BOOL CESStatsFindUser1::OnInitDialog() {
    ChoosingDialog::OnInitDialog();
    m_tree.ShowIn(Control<CBranchviewMng>(Tree));
    m_users.ShowIn(Control<CGridworkMng>(Users));
    m_chosen.ShowIn(Control<CGridworkMng>(Chosen));
    // The lists are tied to their controls before the request goes out, so the reply finds them
    // ready.
    m_departments.Load();
    return TRUE;
}

void CESStatsFindUser1::OnDepartments(const TrReply& reply) {
    if (!m_departments.Take(reply)) return;
    m_tree.Show(m_departments.Company(), m_departments.All());
    // The company stands for all its users. This widest request comes first because the chosen
    // users may be in any department.
    AskForUsers(m_departments.Company());
}

void CESStatsFindUser1::OnDepartment() {
    const TreeGroup* department = m_tree.Chosen();
    // During the first load a change of the selection, such as one caused by filling the tree,
    // mustn't start another request. It would clear the left list and take the place of the
    // question from which the earlier choice is restored.
    if (!department || m_isFirst) return;
    PutText(UsersCaption, "소속 그룹 사용자 [" + department->name + "]");
    AskForUsers(*department);
}

void CESStatsFindUser1::AskForUsers(const TreeGroup& department) {
    m_users.Clear();
    TrRequest request = CallGroupsRequest(6912, length, m_user.companyId.Text(), "1", m_hWnd);
    // For the company the request carries "0" and no codes. For a department it carries "1", the
    // family with "U" in front and the place as the upper code; a family "12" is sent as "U12".
    request.Text(isOne, IsCompany(department) ? "0" : "1");
    if (!IsCompany(department)) request.Text(code, "U" + department.family).Text(upperCode, department.place);
    m_question.Ask(request);
}

void CESStatsFindUser1::OnUsers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    std::vector<TrRow> rows = reply.Rows(users);
    // Must come before the filter below, which removes from the same rows those who weren't
    // chosen.
    m_users.Add(rows);
    if (m_isFirst) {
        // What remains are the users chosen earlier, who go into the right list and are ticked
        // again. This runs for each part of the first load, as they may be spread over several;
        // ticking from row 0 again does no harm, since saving and editing start from a fully
        // ticked list.
        std::erase_if(rows, [this](const TrRow& row) { return !WasChosen(row.Text(user::key)); });
        m_chosen.Add(rows);
        TickFrom(0);
    }
    // The reply may come in parts. While there are more, the next is asked for and m_isFirst stays
    // set, so that the later parts are also searched for chosen users.
    if (reply.HasMore(next)) return void(m_question.AskForMore(next, reply));
    m_isFirst = false;
    AllowSaving();
}

void CESStatsFindUser1::Add() {
    // The count before copying is the row of the first new user. With three users there and two
    // added, rows 3 and 4 get ticked, and the ticks that the user has removed from older rows stay
    // removed.
    const int before = m_chosen.Count();
    if (!m_users.CopyTickedTo(m_chosen)) return Tell("선택된 항목이 없습니다.");
    TickFrom(before);
}

// Ticks the users who were added last: only calls of ticked ones are counted.
void CESStatsFindUser1::TickFrom(int row) {
    CGridworkMng& list = Control<CGridworkMng>(Chosen);
    for (; row < m_chosen.Count(); ++row) GridworkSetBodyCheckBox(list, row, 0, 1, 0);
    // The box in the head doesn't follow from setting single rows, so it is brought into line with
    // them afterwards.
    TickHeadAsAll(list);
}

void CESStatsFindUser1::Remove() {
    if (!m_chosen.RemoveTicked()) Tell("선택된 항목이 없습니다.");
}

void CESStatsFindUser1::Save() {
    std::vector<NamedTarget> targets;
    // Being in the right list isn't enough: a user without a tick there is left out of the result.
    for (const int row : TickedRows(Control<CGridworkMng>(Chosen))) {
        const KeptRow& chosen = *m_chosen.At(row);
        targets.push_back({{chosen.Text(user::key), chosen.Text(user::name)}, chosen.Text(user::extension)});
    }
    // With nobody ticked the user gets a message and the earlier choice stays as it was, since
    // Take isn't called.
    if (targets.empty()) return Tell("선택된 인원이 없습니다.");
    Take(targets);
}
