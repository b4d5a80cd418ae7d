#include "admin/permissions/CESAdminPermit.h"

#include "admin/permissions/permissionsform.h"
#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

using namespace permissions;
namespace line = tr9004::line;

namespace {

constexpr PendingReply::Subject sameUser{tr9207::userKey, tr9207::userKey};

}  // namespace

const MessageTable& CESAdminPermit::Messages() const {
    using C = CESAdminPermit;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnLines)
                                          .On(WM_SERVER_REPLY, 9207, &C::OnPermitted)
                                          .On(WM_SERVER_REPLY, 9206, &C::OnSaved)
                                          .On(WM_GRID_CELLCLICK, &C::OnRow)
                                          .On(WM_GRID_HEADCLICK, &C::OnHead)
                                          .On(WM_GRID_CELLCLICK, Users, &C::OnUserChosen)
                                          .On(WM_BUTTON_CLICK, PermitButton, &C::Permit)
                                          .On(WM_BUTTON_CLICK, ForbidButton, &C::Forbid)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminPermit::CESAdminPermit() : AdminDialog(Form()), m_question(*this, sameUser) {}

BOOL CESAdminPermit::OnInitDialog() {
    AdminDialog::OnInitDialog();
    constexpr int checkBox = 2;
    for (const int grid : {Forbidden, Permitted}) GridworkSetHeadCellType(List(grid), 0, 0, checkBox);
    TrRequest request(9004, tr9004::length, m_hWnd);
    request.Text(tr9004::userKey, m_user.userKey.Text()).Text(tr9004::companyId, m_user.companyId.Text());
    m_lineQuestion.Ask(request);
    return TRUE;
}

void CESAdminPermit::OnLines(const TrReply& reply) {
    if (!m_lineQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9004::reply::lines)) {
        AddListedItem(List(Users), static_cast<int>(m_lines.size()),
                      {row.Text(line::name), row.Text(line::userId), row.Text(line::extension)});
        m_lines.emplace_back(tr9004::reply::lines.rowLength, row);
    }
    if (reply.HasMore(tr9004::next)) {
        m_lineQuestion.AskForMore(tr9004::next, reply);
        return;
    }
    LabelSetText(GetDlgItem(Total), CString::Formatted("전체 회선 수: %d회선", static_cast<int>(m_lines.size())), 1);
    GridworkRedrawItems(List(Users));
}

CString CESAdminPermit::KeyOf(int index) const {
    return m_lines[static_cast<std::size_t>(index)].Text(line::userKey);
}

bool CESAdminPermit::MayLeaveUser() {
    return m_permitted == m_saved || Confirms(*this, "저장하지 않은 내용이 있습니다. 저장하지 않고 계속하시겠습니까?");
}

void CESAdminPermit::OnUserChosen(GridCell cell) {
    const int chosen = ListedItem(List(Users), cell.row);
    if (chosen < 0 || m_saving.IsWaiting() || !MayLeaveUser()) return;
    m_chosen = KeyOf(chosen);
    const CString id = m_lines[static_cast<std::size_t>(chosen)].Text(line::userId);
    GroupSetGroupCation(GetDlgItem(Settings), CString::Formatted("설정 사용자정보 [ %s ]", id.GetString()), 1);
    AskForPermitted();
}

void CESAdminPermit::AskForPermitted() {
    m_permitted.clear();
    m_isKnown = false;
    ShowLists();
    TrRequest request(9207, tr9207::length, m_hWnd);
    request.Text(tr9207::companyId, m_user.companyId.Text()).Text(tr9207::userKey, m_chosen).Text(tr9207::kind, "0");
    m_question.Ask(request);
}

// Who has only himself in the list has none of his own: then the company's rule holds.
bool CESAdminPermit::IsEverybodyPermitted() const {
    return GetCallMsgQueryKind(GetMainID()) == 0;
}

void CESAdminPermit::OnPermitted(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9207::lines)) m_permitted.insert(row.Text(tr9207::line::userKey));
    if (reply.HasMore(tr9207::next)) {
        m_question.AskForMore(tr9207::next, reply);
        return;
    }
    if (m_permitted.size() <= 1) {
        m_permitted.clear();
        for (int i = 0; i < std::ssize(m_lines) && IsEverybodyPermitted(); ++i) m_permitted.insert(KeyOf(i));
    }
    m_permitted.erase(m_chosen);
    m_saved = m_permitted;
    m_isKnown = true;
    ShowLists();
}

void CESAdminPermit::ShowLists() {
    for (const int grid : {Forbidden, Permitted}) {
        GridworkDeleteAllItem(List(grid));
        GridworkSetHeadCheckBox(List(grid), 0, 0, 0);
    }
    for (int i = 0; i < std::ssize(m_lines) && m_isKnown; ++i) {
        if (KeyOf(i) == m_chosen) continue;
        const KeptRow& each = m_lines[static_cast<std::size_t>(i)];
        AddListedItem(List(m_permitted.contains(KeyOf(i)) ? Permitted : Forbidden), i,
                      {each.Text(line::name), each.Text(line::userId), each.Text(line::extension)});
    }
    for (const int grid : {Forbidden, Permitted}) GridworkRedrawItems(List(grid));
    ShowCounts();
}

void CESAdminPermit::ShowCounts() {
    constexpr struct {
        int grid, label;
        const char* text;
    } counts[] = {{Forbidden, ForbiddenCount, "선택회선 수: %d/%d회선"},
                  {Permitted, PermittedCount, "조회가능 회선 수: %d/%d회선"}};
    for (const auto& [grid, label, text] : counts)
        LabelSetText(GetDlgItem(label),
                     CString::Formatted(text, static_cast<int>(TickedRows(List(grid)).size()), GridworkGetRowCount(List(grid))), 1);
}

void CESAdminPermit::OnRow(WPARAM grid, LPARAM) {
    TickHeadAsAll(List(static_cast<int>(grid)));
    ShowCounts();
}

void CESAdminPermit::OnHead(WPARAM grid, LPARAM cell) {
    if (grid == Users) return;
    TickAllAsHead(List(static_cast<int>(grid)), CellOf(cell));
    ShowCounts();
}

void CESAdminPermit::Permit() {
    Move(Forbidden, true);
}

void CESAdminPermit::Forbid() {
    Move(Permitted, false);
}

void CESAdminPermit::Move(int from, bool permit) {
    const std::vector<int> rows = TickedRows(List(from));
    if (rows.empty()) return Tell("선택된 항목이 없습니다.");
    for (const int row : rows) {
        const CString key = KeyOf(ListedItem(List(from), row));
        permit ? void(m_permitted.insert(key)) : void(m_permitted.erase(key));
    }
    ShowLists();
}

// The server takes it in two steps, the first of which empties the saved list.
void CESAdminPermit::Save() {
    if (!m_isKnown) return Tell("설정할 회선이 선택되지 않았습니다.");
    if (m_permitted.empty() && IsEverybodyPermitted())
        return Tell("조회가능 리스트가 비어 있으면 모든 회선을 조회할 수 있게 됩니다.\r\n한 회선 이상 남겨 주세요.");
    if (std::ssize(m_permitted) >= tr9206::lines.most)
        return Tell(CString::Formatted("조회가능 회선은 %d개까지 저장할 수 있습니다.", tr9206::lines.most - 1));
    m_saved = {CString()};  // nobody knows before both are done
    m_saving.Ask({SaveRequest(false), SaveRequest(true)});
}

TrRequest CESAdminPermit::SaveRequest(bool withList) const {
    TrRequest request(9206, tr9206::length, m_hWnd);
    request.Text(tr9206::mode, withList ? "1" : "2").Text(tr9206::companyId, m_user.companyId.Text());
    request.Text(tr9206::userKey, m_chosen).Text(tr9206::kind, "0");
    if (!withList) return request;
    for (const KeptRow& each : m_lines)
        if (m_permitted.contains(each.Text(line::userKey)))
            request.AddRow(tr9206::lines).Text(tr9206::line::userKey, each.Text(line::userKey));
    request.AddRow(tr9206::lines).Text(tr9206::line::userKey, m_chosen);
    return request;
}

void CESAdminPermit::OnSaved(const TrReply& reply) {
    if (!m_saving.Finishes(reply)) return;
    m_saved = m_permitted;
    Tell("저장 완료");
}

void CESAdminPermit::CloseDialog() {
    if (!m_saving.IsWaiting() && MayLeaveUser()) AdminDialog::CloseDialog();
}
