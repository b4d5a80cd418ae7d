#include "admin/organisation/CESAdminRankDuty.h"

#include "admin/organisation/CESAdminManager.h"
#include "transactions/merging.h"
#include "transactions/organisation.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <utility>

namespace {

enum Item { Ranks = 4109, Duties = 4111, AddRankButton = 4114, AddDutyButton = 4116, EndButton = 4073 };
enum Column { Number, Name, SaveButton, DeleteButton, UpButton, DownButton };
constexpr int longestName = 50;

int GridOf(const CString& list) {
    return list == "1" ? Ranks : Duties;
}

const char* ListOf(int grid) {
    return grid == Ranks ? "1" : "2";
}

GridForm NamesForm(const char* head) {
    return {.columns = {{.head = "정렬", .rate = 10},
                        {.head = head, .rate = 42, .align = ColumnAlign::Left, .kind = ColumnKind::Edit, .longest = longestName},
                        {.head = "저장/삭제", .rate = 14, .kind = ColumnKind::FlatButton},
                        {.rate = 14, .kind = ColumnKind::FlatButton},
                        {.head = "순서 설정", .rate = 10, .kind = ColumnKind::FlatButton},
                        {.rate = 10, .kind = ColumnKind::FlatButton}},
            .rows = 12,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7)};
}

const DialogForm& Form() {
    const auto heading = [](const char* text) { return TextLabel(text).With(LabelSetControlFont, 10, ""); };
    static const DialogForm form("직급/직책 관리", 550, 319,
                                 {
                                     {4108, 10, 10, 100, 15, heading("직급 관리")},
                                     {Ranks, 10, 28, 260, 245, Becomes<CGridworkMng>(NamesForm("직급명"))},
                                     {AddRankButton, 229, 276, 41, 15, Becomes<CESFlatButton>("추가")},
                                     {4110, 280, 10, 100, 15, heading("직책 관리")},
                                     {Duties, 280, 28, 260, 245, Becomes<CGridworkMng>(NamesForm("직책명"))},
                                     {AddDutyButton, 499, 276, 41, 15, Becomes<CESFlatButton>("추가")},
                                     {EndButton, 499, 294, 41, 15, Becomes<CESFlatButton>("종  료")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESAdminRankDuty::Messages() const {
    using C = CESAdminRankDuty;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9107, &C::OnSaved)
                                          .On(WM_GRID_CELLCLICK, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, AddRankButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, AddDutyButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminRankDuty::CESAdminRankDuty(CESAdminManager& chart) : AdminDialog(Form(), &chart), m_chart(chart) {}

BOOL CESAdminRankDuty::OnInitDialog() {
    AdminDialog::OnInitDialog();
    for (const int grid : {Ranks, Duties}) {
        GridworkSetHeadCellMerge(List(grid), 0, 0, SaveButton, DeleteButton);
        GridworkSetHeadCellMerge(List(grid), 0, 0, UpButton, DownButton);
    }
    m_highestCode[Duties] = m_chart.HighestDuty();  // its name may have been deleted
    Show(Ranks, [this] { Show(Duties); });
    return TRUE;
}

void CESAdminRankDuty::Read(int grid, std::function<void(const TrRow&)> take, std::function<void()> then) {
    TrRequest request(9106, tr9106::length, nullptr);
    request.Text(tr9106::list, ListOf(grid)).Text(tr9106::companyId, m_user.companyId.Text());
    m_latest.ReadAll(request, tr9106::next, [this, grid, take, then](const std::vector<TrReply>& blocks) {
        for (const TrRow& row : AllRows(blocks, tr9106::entries)) {
            m_highestCode[grid] = std::max(m_highestCode[grid], row.Number(tr9106::entry::code));
            if (take) take(row);
        }
        if (then) then();
    });
}

void CESAdminRankDuty::Show(int grid, std::function<void()> then) {
    const auto add = [this, grid](const TrRow& row) {
        AddRow(grid, {.code = row.Text(tr9106::entry::code), .name = row.Text(tr9106::entry::name)});
    };
    Read(grid, add, std::move(then));
}

void CESAdminRankDuty::AddRow(int grid, const Entry& entry) {
    AddListedItem(List(grid), static_cast<int>(m_entries[grid].size()), {entry.name, "저장", "삭제", "▲", "▼"});
    m_entries[grid].push_back(entry);
    const int row = GridworkGetRowCount(List(grid)) - 1;
    GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

// The server hears of a new one when it has a name.
void CESAdminRankDuty::Add(WPARAM button, LPARAM) {
    const int grid = button == AddRankButton ? Ranks : Duties;
    AddRow(grid, {});
    GridworkSetBodyEditFocus(List(grid), GridworkGetRowCount(List(grid)) - 1, Name);
}

void CESAdminRankDuty::OnCell(WPARAM wParam, LPARAM lParam) {
    const int grid = static_cast<int>(wParam);
    const auto [row, column] = CellOf(lParam);
    if (ListedItem(List(grid), row) < 0) return;
    if (column == SaveButton) Save(grid, row);
    if (column == DeleteButton) Delete(grid, row);
    if (column == UpButton) Exchange(grid, row, row - 1);
    if (column == DownButton) Exchange(grid, row, row + 1);
}

void CESAdminRankDuty::Save(int grid, int row) {
    const int item = ListedItem(List(grid), row);
    const CString name = Typed(grid, row), code = At(grid, item).code;
    if (name.IsEmpty()) return Tell(grid == Ranks ? "직급명을 입력해 주세요." : "직책명을 입력해 주세요.");
    if (!code.IsEmpty()) return Send("3", grid, item, {.code = code, .name = name});
    Read(grid, nullptr, [this, grid, item, name] {  // a colleague may have taken the next code
        Send("1", grid, item, {.code = std::to_string(m_highestCode[grid] + 1).c_str(), .name = name});
    });
}

void CESAdminRankDuty::Delete(int grid, int row) {
    const int item = ListedItem(List(grid), row);
    const Entry deleted = At(grid, item);
    if (deleted.code.IsEmpty()) return RemoveRow(grid, item);
    if (Confirms(*this, CString::Formatted("[%s] 항목을 삭제하시겠습니까?", deleted.name.GetString())))
        Send("2", grid, item, deleted);
}

void CESAdminRankDuty::Send(const char* mode, int grid, int item, const Entry& entry) {
    if (m_saving.Change(Request(mode, grid, entry))) m_sent = item;
}

TrRequest CESAdminRankDuty::Request(const char* mode, int grid, const Entry& entry) const {
    TrRequest request(9107, tr9107::length, m_hWnd);
    request.Text(tr9107::mode, mode).Text(tr9107::list, ListOf(grid)).Text(tr9107::companyId, m_user.companyId.Text());
    request.AddRow(tr9107::entries).Text(tr9106::entry::code, entry.code).Text(tr9106::entry::name, entry.name);
    return request;
}

void CESAdminRankDuty::OnSaved(const TrReply& reply) {
    if (!m_saving.Accepts(reply)) return;
    m_hasChanged = true;
    const TrRow asked = m_saving.Asked(), entry = asked.Rows(tr9107::entries).front();
    const int grid = GridOf(asked.Text(tr9107::list));
    m_highestCode[grid] = std::max(m_highestCode[grid], entry.Number(tr9106::entry::code));
    if (asked.Text(tr9107::mode) == "2")
        RemoveRow(grid, m_sent);
    else
        At(grid, m_sent) = {.code = entry.Text(tr9106::entry::code), .name = entry.Text(tr9106::entry::name)};
}

void CESAdminRankDuty::RemoveRow(int grid, int item) {
    int row = RowOfItem(List(grid), item);
    GridworkDeleteItem(List(grid), row, 1, 0);
    for (; row < GridworkGetRowCount(List(grid)); ++row)
        GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

// Codes stay in their rows, and names move. So that members keep their duties, they get the other's code.
void CESAdminRankDuty::Exchange(int grid, int row, int other) {
    if (other < 0 || other >= GridworkGetRowCount(List(grid))) return;
    for (const int each : {row, other})
        if (IsUnsaved(grid, each) || Typed(grid, each).IsEmpty())
            return Tell("저장하지 않은 항목이 있습니다. 저장한 다음 순서를 바꿔 주세요.");
    m_exchanged = {.grid = grid, .item = ListedItem(List(grid), row), .other = ListedItem(List(grid), other)};
    if (grid == Ranks) return SendExchange();
    m_chart.ReadAllMembers([this, window = m_hWnd] {
        if (IsWindow(window)) SendExchange();
    });
}

void CESAdminRankDuty::SendExchange() {
    m_isPartExchanged = false;
    if (!m_exchanging.Ask(ExchangeNames())) ExchangeNames();
}

// Once more, and all is as it was.
std::deque<TrRequest> CESAdminRankDuty::ExchangeNames() {
    const auto [grid, item, other] = m_exchanged;
    Entry &one = At(grid, item), &second = At(grid, other);
    std::swap(one.name, second.name);
    for (const auto& [moved, entry] : {std::pair{item, &one}, {other, &second}})
        GridworkSetBodyText(List(grid), RowOfItem(List(grid), moved), Name, entry->name, -1, 0);
    GridworkRedrawItems(List(grid));

    std::deque<TrRequest> requests{Request("3", grid, one), Request("3", grid, second)};
    if (grid == Duties)
        std::ranges::move(m_chart.ExchangeDuties(std::atoi(one.code), std::atoi(second.code)), std::back_inserter(requests));
    return requests;
}

void CESAdminRankDuty::OnExchanged(SeriesEnd end) {
    m_hasChanged = true;
    if (end != SeriesEnd::Refused) return;
    std::deque<TrRequest> asBefore = ExchangeNames();
    if (std::exchange(m_isPartExchanged, false)) m_exchanging.Ask(std::move(asBefore));
}

CString CESAdminRankDuty::Typed(int grid, int row) const {
    return List(grid).GetItemData(row, Name, true).Trim();
}

bool CESAdminRankDuty::IsUnsaved(int grid, int row) const {
    return Typed(grid, row) != m_entries.at(grid)[ListedItem(List(grid), row)].name;
}

bool CESAdminRankDuty::HasUnsaved() const {
    for (const int grid : {Ranks, Duties})
        for (int row = 0; row < GridworkGetRowCount(List(grid)); ++row)
            if (IsUnsaved(grid, row)) return true;
    return m_exchanging.IsUnfinished();
}

void CESAdminRankDuty::Close() {
    EndDialog(m_hasChanged ? IDOK : IDCANCEL);
}
