// Who works in a department, and what the user changes of that.

#include "admin/organisation/CESAdminAddUser.h"
#include "admin/organisation/CESAdminManager.h"
#include "admin/organisation/CESAdminRankDuty.h"
#include "admin/organisation/chartform.h"
#include "admin/organisation/memberrequests.h"
#include "common/CMyPopup.h"
#include "common/formatting.h"
#include "transactions/lines.h"
#include "transactions/longlists.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/lists/listeditems.h"
#include "uibase/lists/ListPlace.h"
#include "uibase/messagebox/messages.h"

#include <set>

using namespace chart;
namespace member = tr9104::member;

namespace {

// Puts the keys that the server has given to new members into their rows.
std::vector<KeptRow> WithKeys(std::vector<KeptRow> members, const SavedRequests& saved) {
    // Answers are matched by user key. Members without a matching answer row keep the key they
    // had.
    for (const SavedRequest& each : saved)
        for (const TrRow& row : each.answer.Rows(tr9103::reply::members))
            for (KeptRow& known : members)
                if (known.Number(member::userKey) == row.Number(tr9103::reply::userKey))
                    known.Set(member::key, CString::Formatted("%d", row.Number(tr9103::reply::key)));
    return members;
}

}  // namespace

void CESAdminManager::ShowMembers() {
    const ListPlace place(List());
    std::set<CString> ticked;
    // Ticks are remembered by user key, not by row, since the rows may have shifted when the list
    // is filled again.
    for (const int row : TickedRows(List())) ticked.insert(List().GetBodyHideItem(row));
    GridworkDeleteAllItem(List());
    const Department* shown = Shown();
    PutText(DepartmentName, shown ? shown->name : CString());
    // Without a known department the list stays empty and the name is cleared.
    if (!shown) return;
    // Rows are added in the order of shown->members. MemberAt relies on this, so any change of the
    // members must be followed by ShowMembers.
    for (const KeptRow& each : shown->members) {
        const int row = List().AddRow(each.Row());
        GridworkSetBodyHideItem(List(), row, each.Text(member::userKey));
        if (ticked.contains(each.Text(member::userKey))) GridworkSetBodyCheckBox(List(), row, 0, 1, 0);
        GridworkSetBodyComboHideSelNoDraw(List(), row, Duty, std::to_string(each.Number(member::duty)).c_str());
    }
    TickHeadAsAll(List());
    place.Restore();
    List().Redraw();
}

// The row number serves as index into the members of the shown department. The pointer leads into
// m_organisation and must not be kept across a reading or Load.
const KeptRow* CESAdminManager::MemberAt(int row) const {
    const Department* shown = Shown();
    return shown && row >= 0 && row < std::ssize(shown->members) ? &shown->members[row] : nullptr;
}

void CESAdminManager::OnRow(GridCell cell) {
    // Column 0 holds the tick boxes; a click there may change whether all rows are ticked.
    if (cell.column == 0) TickHeadAsAll(List());
}

void CESAdminManager::OnRightClick(GridCell cell) {
    const KeptRow* chosen = MemberAt(cell.row);
    if (!chosen || !m_isLoaded) return;
    // A copy, because messages are handled while the menu is open and may replace the members that
    // the pointer leads to.
    const KeptRow deleted = *chosen;
    CMyPopup menu;
    menu.CreatePopup();
    menu.AppendItem("삭제", chart::Delete);
    const CPoint place = GetCursorPos();
    // The menu has a single item, so any result but 0 means deletion.
    if (menu.TrackPopup(place.x, place.y, this)) Delete({deleted});
}

void CESAdminManager::DeleteTicked() {
    std::vector<KeptRow> ticked;
    // Relies on each row of the list having its member, as ShowMembers fills it.
    for (const int row : TickedRows(List())) ticked.push_back(*MemberAt(row));
    if (ticked.empty()) return Tell("선택된 사용자가 없습니다.");
    Delete(std::move(ticked));
}

// The click may have left a cell whose text is still being saved.
void CESAdminManager::Delete(std::vector<KeptRow> members) {
    const CString name = members.front().Text(member::name);
    // Needs at least one member. With three, the question names the first and counts 2 others. The
    // department is noted now because another may be selected before the answers arrive.
    const int others = static_cast<int>(members.size()) - 1, department = m_shown;
    const CString who = others == 0 ? CString::Formatted("[%s] 사용자를", name.GetString())
                                    : CString::Formatted("[%s] 외 %d명을", name.GetString(), others);
    if (!Confirms(*this, CString::Formatted("%s 부서에서 삭제하시겠습니까?", who.GetString()))) return;
    // Tested after the question, since a save may begin or end while it is open.
    if (m_saving.IsBusy()) return Tell("앞서 변경한 내용을 아직 저장하고 있습니다.\r\n잠시 후 다시 삭제해 주세요.");
    ReadMembers({department}, [this, members, department] {
        std::vector<KeptRow> still = members;
        // Members whom a colleague has removed meanwhile are left out and the others are still
        // deleted. The user is told of a change when nobody is left.
        std::erase_if(still, [&](const KeptRow& each) { return !m_organisation.MemberOf(department, each.Text(member::userKey)); });
        if (still.empty()) return TellGone();
        SendMembers("2", still, department);
    });
}

void CESAdminManager::OnDutyChosen(GridCell cell) {
    const KeptRow* chosen = MemberAt(cell.row);
    if (!chosen || cell.column != Duty) return;
    // The hidden data of the combo entry is the duty code put there by TakeDuties. It is sent with
    // five digits, so 3 becomes 00003.
    const int duty = std::atoi(List().GetBodyComboHideData(cell.row, Duty));
    ChangeMember(*chosen, member::duty, CString::Formatted("%05d", duty));
}

void CESAdminManager::OnMobileTyped(GridCell cell) {
    const KeptRow* chosen = MemberAt(cell.row);
    if (!chosen || cell.column != Mobile) return;
    const CString typed = PlainNumber(List().GetItemData(cell.row, Mobile));
    // Leaving the cell without changing the number sends nothing.
    if (typed != chosen->Text(member::mobile)) ChangeMember(*chosen, member::mobile, typed);
}

void CESAdminManager::ChangeMember(const KeptRow& member, Field field, const CString& text) {
    // The key is copied because the member lies in m_organisation, which the reading below changes
    // before its callback runs.
    const CString userKey = member.Text(member::userKey);
    ShowMembers();  // as the server has them
    ReadMembers({m_shown}, [this, userKey, field, text] {
        // Usually the member is still in the chart and one department was enough to read.
        // Otherwise the whole chart is read to find his new department, and SendChanged tells the
        // user if he is in none.
        if (m_organisation.WithLine(userKey)) return SendChanged(userKey, field, text);
        ReadAll([this, userKey, field, text] { SendChanged(userKey, field, text); });  // a colleague has moved him
    });
}

void CESAdminManager::SendChanged(const CString& userKey, Field field, const CString& text) {
    const Department* department = m_organisation.WithLine(userKey);
    if (!department) return TellGone();
    // Starts from the row just read and sets a single field, so what colleagues changed in the
    // other fields is kept.
    KeptRow changed = *m_organisation.MemberOf(department->code, userKey);
    changed.Set(field, text);
    SendMembers("3", {changed}, department->code);
}

// Moves a member dropped on the tree. The drop brings just his user key, so his present department
// is looked up in the chart.
void CESAdminManager::MoveMember(const CString& userKey, int target) {
    const Department *source = m_organisation.WithLine(userKey), *to = m_organisation.Find(target);
    if (!source || !to || !m_isLoaded) return;
    const CString name = m_organisation.MemberOf(source->code, userKey)->Text(member::name);
    if (source == to)
        return Mention(CString::Formatted("(%s) 부서에 (%s) 사용자가 존재하므로 부서이동이 불가합니다.", to->name.GetString(),
                                          name.GetString()));
    // Both departments are read: the source to see that he is still there, the target so that he
    // joins its current members.
    ReadMembers({source->code, target}, [this, userKey, from = source->code, target] {
        const KeptRow* moved = m_organisation.MemberOf(from, userKey);
        if (!moved) return TellGone();
        // A move is sent as a change, mode "3", with the new department; SendMembers notices that
        // he is not in it yet.
        SendMembers("3", {*moved}, target);
    });
}

void CESAdminManager::ShowAddWindow() {
    // One add window at a time. Its handle is kept instead of a pointer, so IsWindow can tell
    // whether it still exists.
    if (IsWindow(m_addWindow)) return ShowAgain(*CWnd::FromHandle(m_addWindow));
    if (const CESAdminAddUser* opened = OpenDialog<CESAdminAddUser>(*this)) m_addWindow = opened->m_hWnd;
}

void CESAdminManager::AddLines(const std::vector<KeptRow>& lines) {
    if (m_saving.IsBusy()) return;
    if (!Shown()) return Tell("추가할 부서가 선택되지 않았습니다.\r\n부서를 선택해 주세요.");
    // Reads the whole chart, not just the target, because AddTo leaves out users who are in any
    // department. The target is noted now, as the selection may change during the reading.
    ReadAll([this, lines, department = m_shown] { AddTo(department, lines); });
}

void CESAdminManager::AddTo(int department, const std::vector<KeptRow>& lines) {
    std::vector<KeptRow> added;
    for (const KeptRow& line : lines) {
        if (HasLine(line.Text(tr9004::line::userKey))) continue;
        KeptRow& each = added.emplace_back(tr9104::members.rowLength);
        constexpr std::pair<Field, Field> copied[] = {
            {member::userKey, tr9004::line::userKey}, {member::name, tr9004::line::name},
            {member::userId, tr9004::line::userId},   {member::extension, tr9004::line::extension},
            {member::line, tr9004::line::number},
        };
        for (const auto& [field, from] : copied) each.Set(field, line.Text(from));
        // New members start with duty 0, in the same five digits that OnDutyChosen sends.
        each.Set(member::duty, "00000");
        each.Set(member::flagA, "0");
        each.Set(member::flagB, "1");
    }
    // Of five chosen lines with two in the chart already, count is 3 and known is 2. If nobody is
    // new, no request is sent and the user just gets the numbers.
    const int count = static_cast<int>(added.size()), known = static_cast<int>(lines.size()) - count;
    if (added.empty()) return TellAdded(0, known);
    SendMembers("1", added, department, [this, count, known] { TellAdded(count, known); });
}

void CESAdminManager::TellAdded(int count, int known) {
    // The add window goes before the message opens, so the message is not shown over a window that
    // is finished with.
    if (IsWindow(m_addWindow)) CWnd::FromHandle(m_addWindow)->DestroyWindow();
    Tell(CString::Formatted("총 선택 [%d]중 성공 [%d], 중복 [%d] 입니다.", count + known, count, known));
}

// The common way for adding "1", deleting "2" and changing or moving "3". The members must not be
// empty, and the first one speaks for all: either all are in the department already or none is.
void CESAdminManager::SendMembers(const char* mode, const std::vector<KeptRow>& members, int department,
                                  std::function<void()> then) {
    std::vector<PlacedMember> placed;
    for (const KeptRow& each : members) placed.push_back({each, department});
    // Found out before sending, because afterwards Put has placed the members in the department
    // and the answer would differ.
    const bool isDeletion = CString(mode) == "2", moves = !m_organisation.MemberOf(department, members[0].Text(member::userKey));
    Send(MemberRequests(m_user.companyId.Text(), mode, placed, isDeletion || moves),
         [this, members, department, isDeletion, then = std::move(then)](const SavedRequests& saved) {
             // New members need the keys from the answer before SaveOrder runs, which names each
             // member by that key.
             for (const KeptRow& each : WithKeys(members, saved))
                 isDeletion ? m_organisation.RemoveLine(each.Text(member::userKey)) : m_organisation.Put(each, department);
             ShowMembers();
             // Every change ends with the order being saved, so the positions run from 1 without
             // gaps, after a deletion too.
             SaveOrder(department);
             if (then) then();
         });
}

// The grid itself never moves the row: the list is shown anew once the server has the new order.
LRESULT CESAdminManager::OnRowDropped(WPARAM, LPARAM fromAndTo) {
    constexpr LRESULT stays = 1;
    const auto [from, to] = CellOf(fromAndTo);
    const KeptRow *moved = MemberAt(from), *target = MemberAt(to);
    if (!moved || !target) return stays;
    // Both members are carried by user key, since after the reading their rows may be different
    // ones.
    ReadMembers({m_shown},
                [this, department = m_shown, key = moved->Text(member::userKey), targetKey = target->Text(member::userKey)] {
                    if (!m_organisation.PutInPlaceOf(department, key, targetKey)) return TellGone();
                    ShowMembers();
                    SaveOrder(department);
                });
    return stays;
}

void CESAdminManager::SaveOrder(int department) {
    const Department* ordered = m_organisation.Find(department);
    // With nobody left, as after deleting the last member, there is no order to save.
    if (!ordered || ordered->members.empty()) return;
    const std::vector<KeptRow>& members = ordered->members;
    TrRequest head(9105, tr9105::length, nullptr);
    head.Text(tr9105::companyId, m_user.companyId.Text()).Number(tr9105::department, department);
    Send(InBlocks(head, tr9105::members, static_cast<int>(members.size()), [&](TrWriter row, int i) {
        row.Text(tr9105::member::key, members[i].Text(member::key));
        // The position in the vector gives the order, so the member at index 0 gets "1".
        row.Text(tr9105::member::order, CString::Formatted("%d", i + 1));
    }));
}

void CESAdminManager::ChangeDuties() {
    // IDOK says that something was sent to the server. Names of duties and the duties of members
    // may then differ, so everything is loaded again.
    if (CESAdminRankDuty(*this).DoModal() == IDOK) Load();
}
