/*
 * Assigns codes to the industries of a tree and lets new codes be added to the chosen one.
 * Industries are gathered page by page in m_industries before the tree is shown. AddCode sends
 * nothing: it puts a row with a made-up id into m_members, and as m_saved doesn't hold that id,
 * the next save sends the row as one that joins.
 */
#include "stats/organisation/CESStatsJobKind.h"

#include "stats/organisation/GroupInput.h"
#include "transactions/industries.h"

using namespace tr6916;

namespace {

using C = CESStatsJobKind;

constexpr const char* unchosen = "등록 업종";
constexpr const char* unsaved = "+";  // begins the ids of rows that the server doesn't know yet
// The ticks are column 0, name and code are 1 and 2.
constexpr int addColumn = 3;

const DialogForm& Form() {
    const std::vector<GridColumn> columns = {
        {.head = "업종명", .rate = 67, .align = ColumnAlign::Left, .field = basic::name, .sort = ColumnSort::Texts},
        {.head = "업종코드", .rate = 26, .field = basic::standardCode, .sort = ColumnSort::Texts}};
    std::vector<GridColumn> withAdding = columns;
    // The adding column takes its 9 from the name: 58, 26 and 9 are 93 again, which leaves 7 for
    // the ticks.
    withAdding[0].rate -= 9;
    withAdding.push_back({.head = "+", .rate = 9});
    static const DialogForm form = C::Form({"통계 업종 관리", "업종", "통계 업종 설정", "미등록 업종", unchosen}, 426,
                                           GroupTreeControl(), C::MemberList(columns), C::MemberList(withAdding));
    return form;
}

}  // namespace

const MessageTable& CESStatsJobKind::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_GRID_HEADCLICK, Members, &C::OnMembersHead);
    return table;
}

CESStatsJobKind::CESStatsJobKind()
    : TreeAssignmentDialog(::Form(),
                           {.listed = reply::basics, .next = next, .key = basic::id, .group = basic::group, .saved = saved}) {}

BOOL CESStatsJobKind::OnInitDialog() {
    TreeAssignmentDialog::OnInitDialog();
    GridworkSetHeadFlatButton(GetDlgItem(Members), 0, addColumn);
    return TRUE;
}

void CESStatsJobKind::LoadGroups() {
    // Emptied here and not in OnGroups, which runs again for a further page and adds to it.
    m_industries.clear();
    TrRequest request(6915, tr6915::length, m_hWnd);
    request.Begin(tr6915::next).Text(tr6915::kind, "1").Text(tr6915::mode, "0");
    m_question.Ask(request);
}

void CESStatsJobKind::OnGroups(const TrReply& reply) {
    using namespace tr6915;
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(industries))
        m_industries.push_back({.id = row.Text(industry::id),
                                .family = row.Text(industry::group),
                                .place = row.Text(industry::code),
                                .name = row.Text(industry::name)});
    if (reply.HasMore(tr6915::next)) return void(m_question.AskForMore(tr6915::next, reply));
    // The root isn't among the rows received but made here, with an empty id and family.
    ShowGroups({.id = "", .family = "", .place = "000", .name = "업종"}, m_industries);
}

// Codes belong to the industries of a group, never to the group itself.
void CESStatsJobKind::OnChosen() {
    const CString caption = CString("등록 업종 코드 [") + m_chosen.name + "]";
    // ShowNoMembers leaves m_mayChange false, so AddCode refuses while a head is chosen.
    if (m_chosen.IsHead())
        ShowNoMembers(caption);
    else
        ShowMembers(caption, true);
}

void CESStatsJobKind::OnMembersHead(GridCell head) {
    if (head.column == addColumn) AddCode();
}

CString CESStatsJobKind::FaultOf(const CString& name, const CString& code) const {
    if (name.IsEmpty()) return "업종코드명을 입력하세요.";
    if (code.IsEmpty()) return "업종코드를 입력하세요.";
    if (code.GetLength() > basic::standardCode.width) return "업종코드는 5자리까지 입력할 수 있습니다.";
    // Both lists are searched, so a code added and not saved yet counts as taken too.
    const auto isCode = [&](const KeptRow& row) { return row.Text(basic::standardCode) == code; };
    return m_free.HasAny(isCode) || m_members.HasAny(isCode) ? "동일한 업종코드가 존재합니다." : "";
}

void CESStatsJobKind::AddCode() {
    // Also false while the lists load, when FaultOf couldn't see all their codes yet.
    if (!MayChange()) return Tell("업종을 선택하세요.");
    static const DialogForm form = GroupInput::Form("업종코드 추가", {"업종코드명", "업종코드"});
    GroupInput input(*this, form, [this](const std::vector<CString>& texts) { return FaultOf(texts[0], texts[1]); });
    if (input.DoModal() != IDOK) return;
    KeptRow added(reply::basics.rowLength);
    // Gives "+1", then "+2". A reload doesn't reset the count, so these keys don't repeat while
    // the window is open.
    added.Set(basic::id, unsaved + std::to_string(++m_added));
    added.Set(basic::name, input.texts[0]);
    added.Set(basic::standardCode, input.texts[1]);
    // If the row is moved to m_free before it's saved, it's neither in m_saved nor in the group,
    // so Moves leaves it out and it isn't sent.
    m_members.Add({added.Row()});
}

TrRequest CESStatsJobKind::MembersRequest(bool ofChosen) const {
    TrRequest request(6916, length, m_hWnd);
    request.Begin(next).Text(mode, "1").Text(kind, "1");
    if (ofChosen) request.Text(group, m_chosen.family).Text(industry, m_chosen.place).Text(name, m_chosen.name);
    return request;
}

TrRequest CESStatsJobKind::SaveRequest() const {
    TrRequest request(6916, length, m_hWnd);
    request.Begin(next).Text(mode, "2").Text(kind, "1");
    return request;
}

void CESStatsJobKind::WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const {
    for (const Field same : {basic::standardCode, basic::name}) row.Text(same, member.Text(same));
    const CString id = member.Text(basic::id);
    // Find gives 0 for an id that begins with "+", so "+2" goes out blank, while an id from the
    // server goes out as it is.
    row.Text(basic::id, id.Find(unsaved) == 0 ? "" : id);
    if (isOfChosen) row.Text(basic::group, m_chosen.family).Text(basic::industry, m_chosen.place);
}
