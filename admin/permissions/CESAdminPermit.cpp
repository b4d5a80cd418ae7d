#include "admin/permissions/CESAdminPermit.h"

#include "admin/permissions/permissionsform.h"
#include "store/options/windows.h"
#include "store/users.h"
#include "transactions/lines.h"
#include "transactions/merging.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>
#include <utility>

using namespace permissions;
namespace line = tr9004::line;

namespace {

constexpr int rowLength = tr9004::reply::lines.rowLength;

// Who has only himself in the list has none of his own: then the company's rule holds.
bool SeesEverybody() {
    return GetCallMsgQueryKind(GetMainID()) == 0;
}

}  // namespace

const MessageTable& CESAdminPermit::Messages() const {
    using C = CESAdminPermit;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnUsers)
                                          .On(WM_GRID_CELLCLICK, &C::OnRow)
                                          .On(WM_GRID_HEADCLICK, &C::ShowCounts)
                                          .On(WM_GRID_CELLCLICK, Users, &C::OnUserChosen)
                                          .On(WM_BUTTON_CLICK, PermitButton, &C::Permit)
                                          .On(WM_BUTTON_CLICK, ForbidButton, &C::Forbid)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminPermit::CESAdminPermit()
    : AdminDialog(Form()),
      m_users(line::userKey, rowLength),
      m_forbidden(line::userKey, rowLength),
      m_permitted(line::userKey, rowLength) {}

BOOL CESAdminPermit::OnInitDialog() {
    AdminDialog::OnInitDialog();
    for (const auto& [grid, rows] : {std::pair{Users, &m_users}, {Forbidden, &m_forbidden}, {Permitted, &m_permitted}})
        rows->ShowIn(Control<CGridworkMng>(grid));
    m_userQuestion.Ask(CompanyLinesRequest(m_user.userKey.Text(), m_user.companyId.Text(), m_hWnd));
    return TRUE;
}

void CESAdminPermit::OnUsers(const TrReply& reply) {
    if (!m_userQuestion.Accepts(reply)) return;
    m_users.Add(reply.Rows(tr9004::reply::lines));
    if (reply.HasMore(tr9004::next)) {
        m_userQuestion.AskForMore(tr9004::next, reply);
        return;
    }
    m_hasAllUsers = true;
    PutText(Total, CString::Formatted("전체 회선 수: %d회선", m_users.Count()));
}

bool CESAdminPermit::HasUnsaved() const {
    return !Moves().empty();
}

void CESAdminPermit::OnUserChosen(GridCell cell) {
    const KeptRow* clicked = m_users.At(cell.row);
    if (!clicked) return;
    const KeptRow chosen = *clicked;
    if (!m_hasAllUsers) return Tell("회선 목록을 끝까지 불러오지 못했습니다. 창을 닫고 다시 열어 주세요.");
    const HWND window = m_hWnd;
    if (!MayLeave(*this)) {
        if (IsWindow(window)) MarkChosen();
        return;
    }
    m_saving.Leave();
    m_chosen = chosen.Text(line::userKey);
    GroupSetGroupCation(GetDlgItem(Settings), CString::Formatted("설정 사용자정보 [ %s ]", chosen.Text(line::userId).GetString()),
                        1);
    m_read.clear();
    m_isKnown = false;
    ShowLists({});
    const auto show = [this](const std::vector<CString>& permitted) {
        m_read = permitted;
        m_isKnown = true;
        ShowLists({});
    };
    ReadPermitted(show, HoldReason::Loads);
}

// Takes the focus back to the user whose lists are shown, from another one who was only clicked.
void CESAdminPermit::MarkChosen() {
    for (int row = 0; row < m_users.Count(); ++row)
        if (SameKey(m_users.At(row)->Text(line::userKey), m_chosen)) GridworkSetBodyFocusRow(GetDlgItem(Users), row);
    GridworkRedrawItems(GetDlgItem(Users));
}

void CESAdminPermit::ReadPermitted(std::function<void(const std::vector<CString>& userKeys)> then, HoldReason reason) {
    TrRequest request(9207, tr9207::length, nullptr);
    request.Text(tr9207::companyId, m_user.companyId.Text()).Text(tr9207::userKey, m_chosen).Text(tr9207::kind, "0");
    const auto take = [then = std::move(then)](const std::vector<TrReply>& blocks) {
        std::vector<CString> permitted;
        for (const TrRow& row : AllRows(blocks, tr9207::lines)) permitted.push_back(row.Text(tr9207::line::userKey));
        then(permitted);
    };
    m_saving.Look(request, tr9207::next, take, reason);
}

bool CESAdminPermit::WasPermitted(const CString& userKey) const {
    return m_read.size() > 1 ? std::ranges::any_of(m_read, HasKey(userKey)) : SeesEverybody();
}

CESAdminPermit::Moved CESAdminPermit::Moves() const {
    Moved moves;
    for (const auto& [list, isPermitted] : {std::pair{&m_permitted, true}, {&m_forbidden, false}})
        for (int row = 0; row < list->Count(); ++row)
            if (const CString key = list->At(row)->Text(line::userKey); WasPermitted(key) != isPermitted) moves[key] = isPermitted;
    return moves;
}

// Colleagues stand in the lists as the server has them, but for those whom the user has moved.
void CESAdminPermit::ShowLists(const Moved& moves) {
    std::vector<TrRow> forbidden, permitted;
    for (int row = 0; row < m_users.Count() && m_isKnown; ++row) {
        const KeptRow& user = *m_users.At(row);
        const CString key = user.Text(line::userKey);
        if (SameKey(key, m_chosen)) continue;
        const auto move = moves.find(key);
        const bool isPermitted = move == moves.end() ? WasPermitted(key) : move->second;
        (isPermitted ? permitted : forbidden).push_back(user.Row());
    }
    for (const auto& [list, rows] : {std::pair{&m_forbidden, &forbidden}, {&m_permitted, &permitted}}) {
        list->Clear();
        list->Add(*rows);
    }
    ShowCounts();
}

void CESAdminPermit::ShowCounts() {
    constexpr struct {
        int grid, label;
        const char* text;
    } counts[] = {{Forbidden, ForbiddenCount, "선택회선 수: %d/%d회선"},
                  {Permitted, PermittedCount, "조회가능 회선 수: %d/%d회선"}};
    for (const auto& [grid, label, text] : counts) {
        CGridworkMng& list = Control<CGridworkMng>(grid);
        const int ticked = static_cast<int>(TickedRows(list).size());
        PutText(label, CString::Formatted(text, ticked, GridworkGetRowCount(list)));
    }
}

void CESAdminPermit::OnRow(WPARAM grid, LPARAM) {
    TickHeadAsAll(Control<CGridworkMng>(static_cast<int>(grid)));
    ShowCounts();
}

void CESAdminPermit::Permit() {
    Move(m_forbidden, m_permitted);
}

void CESAdminPermit::Forbid() {
    Move(m_permitted, m_forbidden);
}

void CESAdminPermit::Move(KeyedRows& from, KeyedRows& to) {
    if (!from.MoveTickedTo(to, KeyedRows::Place::First)) return Tell("선택된 항목이 없습니다.");
    ShowCounts();
}

void CESAdminPermit::Save() {
    if (!m_isKnown) return Tell("설정할 회선이 선택되지 않았습니다.");
    ReadPermitted([this](const std::vector<CString>& now) {
        const Moved moves = Moves();
        const bool isHalfSaved = now.empty() && m_saving.IsUncertain();  // by this window: the list is empty for a moment
        if (!isHalfSaved && !std::ranges::equal(std::exchange(m_read, now), now, SameKey)) ShowLists(moves);
        SendLists();
    });
}

// The server takes it in two steps, the first of which empties the saved list.
void CESAdminPermit::SendLists() {
    if (m_permitted.Count() == 0 && SeesEverybody())
        return Tell("조회가능 리스트가 비어 있으면 모든 회선을 조회할 수 있게 됩니다.\r\n한 회선 이상 남겨 주세요.");
    if (m_permitted.Count() >= tr9206::lines.most)
        return Tell(CString::Formatted("조회가능 회선은 %d개까지 저장할 수 있습니다.", tr9206::lines.most - 1));
    m_saving.Send({SaveRequest(false), SaveRequest(true)}, [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Failed) ReadPermitted([this](const std::vector<CString>& now) { m_read = now; });
        if (end != SaveEnd::Done) return;
        m_read.clear();
        for (const TrRow& row : saved.back().request.Row().Rows(tr9206::lines)) m_read.push_back(row.Text(tr9206::line::userKey));
        Tell("저장 완료");
    });
}

TrRequest CESAdminPermit::SaveRequest(bool withList) const {
    TrRequest request(9206, tr9206::length, nullptr);
    request.Text(tr9206::mode, withList ? "1" : "2").Text(tr9206::companyId, m_user.companyId.Text());
    request.Text(tr9206::userKey, m_chosen).Text(tr9206::kind, "0");
    if (!withList) return request;
    for (int row = 0; row < m_permitted.Count(); ++row)
        request.AddRow(tr9206::lines).Text(tr9206::line::userKey, m_permitted.At(row)->Text(line::userKey));
    request.AddRow(tr9206::lines).Text(tr9206::line::userKey, m_chosen);
    return request;
}
