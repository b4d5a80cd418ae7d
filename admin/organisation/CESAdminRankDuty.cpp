/*
 * Edits the ranks and the duties of the company in two grids, with buttons in each row to save,
 * delete or move. m_entries keeps each entry as last known from the server, and a row refers to it
 * by an item index that stays the same when rows shift, so callbacks carry items, not rows. Each
 * action on a saved entry reads the list anew, compares it with m_entries and then sends. Moving a
 * row exchanges names with its neighbour and is undone if it fails halfway. Closing returns IDOK
 * once anything was sent, which makes the chart load again.
 */
#include "admin/organisation/CESAdminRankDuty.h"

#include "admin/organisation/CESAdminManager.h"
#include "admin/organisation/memberrequests.h"
#include "transactions/merging.h"
#include "transactions/organisation.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>
#include <utility>

namespace {

enum Item { Ranks = 4109, Duties = 4111, AddRankButton = 4114, AddDutyButton = 4116, EndButton = 4073 };
// Must keep the order of the columns in NamesForm, as OnCell tells the buttons apart by these
// numbers.
enum Column { Number, Name, SaveButton, DeleteButton, UpButton, DownButton };
constexpr int longestName = 50;

// The number of the list in requests 9106 and 9107. CESAdminManager::Load asks for the duties with
// the same "2".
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
                                          .On(WM_GRID_CELLCLICK, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, AddRankButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, AddDutyButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

// Members may still carry the code of a duty that was deleted: new codes are higher than those, too.
CESAdminRankDuty::CESAdminRankDuty(CESAdminManager& chart)
    : AdminDialog(Form(), &chart), m_highestCode{{Duties, chart.HighestDuty()}} {}

BOOL CESAdminRankDuty::OnInitDialog() {
    AdminDialog::OnInitDialog();
    for (const int grid : {Ranks, Duties}) {
        // Each pair of button columns shares one heading, which NamesForm gives to the first of
        // the two.
        GridworkSetHeadCellMerge(List(grid), 0, 0, SaveButton, DeleteButton);
        GridworkSetHeadCellMerge(List(grid), 0, 0, UpButton, DownButton);
    }
    const auto showDuties = [this](const Entries& duties) { Show(Duties, duties); };
    const auto showRanks = [this, showDuties](const Entries& ranks) {
        Show(Ranks, ranks);
        // The duties are asked for when the ranks have arrived, so the two readings follow one
        // another.
        Read(Duties, showDuties, HoldReason::Loads);
    };
    Read(Ranks, showRanks, HoldReason::Loads);
    return TRUE;
}

// Fetches one list and hands it to the callback. The entries live just for that call, so pointers
// from Find must not be kept beyond it.
void CESAdminRankDuty::Read(int grid, std::function<void(const Entries& now)> then, HoldReason reason) {
    TrRequest request(9106, tr9106::length, nullptr);
    request.Text(tr9106::list, ListOf(grid)).Text(tr9106::companyId, m_user.companyId.Text());
    const auto take = [this, grid, then = std::move(then)](const std::vector<TrReply>& blocks) {
        Entries now;
        for (const TrRow& row : AllRows(blocks, tr9106::entries)) {
            now.push_back({.code = row.Text(tr9106::entry::code), .name = row.Text(tr9106::entry::name)});
            // The highest code only rises, so a code deleted while the dialog is open is not given
            // out again.
            m_highestCode[grid] = std::max(m_highestCode[grid], row.Number(tr9106::entry::code));
        }
        then(now);
    };
    m_saving.Look(request, tr9106::next, take, reason);
}

const CESAdminRankDuty::Entry* CESAdminRankDuty::Find(const Entries& entries, const Entry& wanted) {
    // Codes are compared as numbers, so "3" and "00003" are the same entry.
    const auto number = [](const Entry& entry) { return std::atoi(entry.code); };
    const auto found = std::ranges::find(entries, number(wanted), number);
    return found == entries.end() ? nullptr : &*found;
}

// Merges a fresh list into the grid instead of refilling it, so that unsaved typing survives. With
// 1, 2 and 3 listed and 1, 3 and 4 read, 2 is removed, 1 and 3 take the names read, and 4 is added
// at the end.
void CESAdminRankDuty::Show(int grid, const Entries& now) {
    Entries listed;
    // Runs from the bottom up because RemoveRow shifts the rows below the one it removes.
    for (int row = GridworkGetRowCount(List(grid)) - 1; row >= 0; --row) {
        const int item = ListedItem(List(grid), row);
        listed.push_back(At(grid, item));
        // Rows with unsaved text, and new ones without a code, are left alone; SaveOver compares
        // them with the server when the user saves.
        if (IsUnsaved(grid, row) || At(grid, item).code.IsEmpty()) continue;
        if (const Entry* entry = Find(now, At(grid, item)))
            Rename(grid, item, entry->name);
        else
            RemoveRow(grid, item);
    }
    for (const Entry& entry : now)
        if (!Find(listed, entry)) AddRow(grid, entry);
}

void CESAdminRankDuty::TellChanged(int grid, const Entries& now) {
    Show(grid, now);
    Tell("다른 사용자가 먼저 변경했습니다. 새로 불러온 내용을 확인해 주세요.");
}

void CESAdminRankDuty::AddRow(int grid, const Entry& entry) {
    // The item number is the index that the entry gets in the next line. Entries are never taken
    // out of m_entries, so these indices stay valid.
    AddListedItem(List(grid), static_cast<int>(m_entries[grid].size()), {entry.name, "저장", "삭제", "▲", "▼"});
    m_entries[grid].push_back(entry);
    const int row = GridworkGetRowCount(List(grid)) - 1;
    GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

// The server hears of a new one when it has a name.
void CESAdminRankDuty::Add(WPARAM button, LPARAM) {
    const int grid = button == AddRankButton ? Ranks : Duties;
    // An entry without a code marks a row that the server does not know yet; SaveOver and Delete
    // go by that.
    AddRow(grid, {});
    GridworkSetBodyEditFocus(List(grid), GridworkGetRowCount(List(grid)) - 1, Name);
}

void CESAdminRankDuty::OnCell(WPARAM wParam, LPARAM lParam) {
    const int grid = static_cast<int>(wParam);
    const auto [row, column] = CellOf(lParam);
    // Clicks that hit no listed row, such as on the heading, end here.
    if (ListedItem(List(grid), row) < 0) return;
    if (column == SaveButton) Save(grid, row);
    if (column == DeleteButton) Delete(grid, row);
    if (column == UpButton) Exchange(grid, row, row - 1);
    if (column == DownButton) Exchange(grid, row, row + 1);
}

void CESAdminRankDuty::Save(int grid, int row) {
    const int item = ListedItem(List(grid), row);
    // The text is taken at the click. What is typed while the list is being read is not part of
    // this save and still counts as unsaved.
    const CString name = Typed(grid, row);
    if (name.IsEmpty()) return Tell(grid == Ranks ? "직급명을 입력해 주세요." : "직책명을 입력해 주세요.");
    Read(grid, [this, grid, item, name](const Entries& now) { SaveOver(grid, item, name, now); });
}

// What a colleague has deleted meanwhile is added anew, by a code that nobody has.
void CESAdminRankDuty::SaveOver(int grid, int item, const CString& typed, const Entries& now) {
    const Entry entry = At(grid, item), *theirs = entry.code.IsEmpty() ? nullptr : Find(now, entry);
    // With 7 as the highest code the new entry gets "8".
    if (!theirs) return Send("1", grid, item, {.code = std::to_string(m_highestCode[grid] + 1).c_str(), .name = typed});
    // Three names are weighed: the one last read, the typed one and the one the server has now. If
    // none is chosen, or the server has the chosen one already, the row takes the server's name
    // and nothing is sent.
    const std::optional<CString> name = TextToSave(*this, entry.name, typed, theirs->name);
    if (!name || *name == theirs->name) return Rename(grid, item, theirs->name);
    Send("3", grid, item, {.code = entry.code, .name = *name});
}

void CESAdminRankDuty::Delete(int grid, int row) {
    const int item = ListedItem(List(grid), row);
    const Entry deleted = At(grid, item);
    // A row that was never saved goes without a question or a request.
    if (deleted.code.IsEmpty()) return RemoveRow(grid, item);
    if (!Confirms(*this, CString::Formatted("[%s] 항목을 삭제하시겠습니까?", deleted.name.GetString()))) return;
    Read(grid, [this, grid, item, deleted](const Entries& now) {
        // The user agreed to delete an entry of a certain name. If it is gone already, just the
        // row is removed; if a colleague has renamed it, the new list is shown and nothing is
        // deleted.
        const Entry* entry = Find(now, deleted);
        if (!entry) return RemoveRow(grid, item);
        if (entry->name != deleted.name) return TellChanged(grid, now);
        Send("2", grid, item, deleted);
    });
}

void CESAdminRankDuty::Send(const char* mode, int grid, int item, const Entry& entry) {
    const bool isDeletion = CString(mode) == "2";
    m_saving.Send({Request(mode, grid, entry)}, [this, isDeletion, grid, item, entry](SaveEnd end, const SavedRequests&) {
        // Set for every end, not just success, because a save that failed or got no answer may
        // still have reached the server.
        m_hasChanged = true;
        if (end != SaveEnd::Done) return;
        if (isDeletion) return RemoveRow(grid, item);
        At(grid, item) = entry;  // the user may have typed on since
        // Counts a newly added code at once, so the next addition gets a higher one without
        // another reading.
        m_highestCode[grid] = std::max(m_highestCode[grid], std::atoi(entry.code));
    });
}

TrRequest CESAdminRankDuty::Request(const char* mode, int grid, const Entry& entry) const {
    TrRequest request(9107, tr9107::length, nullptr);
    request.Text(tr9107::mode, mode).Text(tr9107::list, ListOf(grid)).Text(tr9107::companyId, m_user.companyId.Text());
    request.AddRow(tr9107::entries).Text(tr9106::entry::code, entry.code).Text(tr9106::entry::name, entry.name);
    return request;
}

// Sets the known name and the grid text together, so the row counts as saved afterwards. Text
// typed in it is overwritten.
void CESAdminRankDuty::Rename(int grid, int item, const CString& name) {
    At(grid, item).name = name;
    GridworkSetBodyText(List(grid), RowOfItem(List(grid), item), Name, name, -1, 0);
    GridworkRedrawItems(List(grid));
}

void CESAdminRankDuty::RemoveRow(int grid, int item) {
    int row = RowOfItem(List(grid), item);
    GridworkDeleteItem(List(grid), row, 1, 0);
    // The row that followed now stands at this index, so numbering starts here: after removing the
    // row numbered 3, the former 4 becomes 3. The entry itself stays in m_entries to keep the
    // other indices.
    for (; row < GridworkGetRowCount(List(grid)); ++row)
        GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

// The two entries exchange their names, not their codes. Members carry the code of their duty, so theirs are exchanged as well.
void CESAdminRankDuty::Exchange(int grid, int row, int other) {
    // The first row cannot go up, nor the last one down.
    if (other < 0 || other >= GridworkGetRowCount(List(grid))) return;
    for (const int each : {row, other})
        if (IsUnsaved(grid, each) || Typed(grid, each).IsEmpty())
            return Tell("저장하지 않은 항목이 있습니다. 저장한 다음 순서를 바꿔 주세요.");
    const int item = ListedItem(List(grid), row), second = ListedItem(List(grid), other);
    Read(grid, [this, grid, item, second](const Entries& now) {
        // Both entries must still exist under the names shown, or the exchange would overwrite a
        // colleague's rename.
        for (const int each : {item, second}) {
            const Entry* entry = Find(now, At(grid, each));
            if (!entry || entry->name != At(grid, each).name) return TellChanged(grid, now);
        }
        if (grid == Ranks) return SendExchange(grid, item, second);
        // For duties the chart is read too, departments before members, since ExchangeRequests
        // finds the affected members in it.
        m_reader.ReadDepartments([this, grid, item, second] {
            m_reader.ReadMembers(m_organisation.Codes(), [this, grid, item, second] { SendExchange(grid, item, second); });
        });
    });
}

void CESAdminRankDuty::SendExchange(int grid, int item, int other) {
    const Entry one = At(grid, item), second = At(grid, other);
    // Entries 1 "A" and 2 "B" are sent as 1 "B" and 2 "A". This must be built before asBefore,
    // because ExchangeDuties works on the chart and the second call starts from what the first one
    // left.
    const std::deque<TrRequest> exchange = ExchangeRequests(grid, {one.code, second.name}, {second.code, one.name});
    const std::deque<TrRequest> asBefore = ExchangeRequests(grid, one, second);
    m_exchanging.Send(exchange, [this, grid, asBefore](SaveEnd end, const SavedRequests& saved) {
        m_hasChanged = true;
        const auto showAgain = [this, grid] { Read(grid, [this, grid](const Entries& now) { Show(grid, now); }); };
        // Here nothing is undone or read. m_hasChanged is set already, so the chart still loads
        // again after closing.
        if (end == SaveEnd::Late) return;
        if (end == SaveEnd::Done || saved.empty()) return showAgain();
        // Undoes as many requests as were saved, from the front. If two of four went through, the
        // first two of asBefore give both entries their former names. This needs both lists to be
        // built in the same order.
        const auto undone = asBefore.begin() + static_cast<std::ptrdiff_t>(saved.size());
        // The grid is read again however the undoing ends, so it shows what the server really has.
        m_exchanging.Send({asBefore.begin(), undone}, [showAgain](SaveEnd, const SavedRequests&) { showAgain(); });
    });
}

// Saves both entries, and the members who have one of the two duties with the code of the other. Called again with the former
// entries, it brings what undoes that.
std::deque<TrRequest> CESAdminRankDuty::ExchangeRequests(int grid, const Entry& one, const Entry& other) {
    // The two entries come first and the members after them; the undoing counts on this order.
    std::deque<TrRequest> requests{Request("3", grid, one), Request("3", grid, other)};
    if (grid == Ranks) return requests;
    const std::vector<PlacedMember> members = m_organisation.ExchangeDuties(std::atoi(one.code), std::atoi(other.code));
    std::ranges::move(MemberRequests(m_user.companyId.Text(), "3", members, false), std::back_inserter(requests));
    return requests;
}

// Trimmed, so blanks at either end do not make a row unsaved.
CString CESAdminRankDuty::Typed(int grid, int row) const {
    return List(grid).GetItemData(row, Name, true).Trim();
}

bool CESAdminRankDuty::IsUnsaved(int grid, int row) const {
    // Compares with the name last known from the server. A new row with nothing typed has an empty
    // name on both sides and so counts as saved.
    return Typed(grid, row) != m_entries.at(grid)[ListedItem(List(grid), row)].name;
}

// Both grids are searched; new rows left blank do not count.
bool CESAdminRankDuty::HasUnsaved() const {
    for (const int grid : {Ranks, Duties})
        for (int row = 0; row < GridworkGetRowCount(List(grid)); ++row)
            if (IsUnsaved(grid, row)) return true;
    return false;
}

void CESAdminRankDuty::Close() {
    // IDOK makes CESAdminManager::ChangeDuties load the chart again; IDCANCEL spares it that when
    // nothing was sent.
    EndDialog(m_hasChanged ? IDOK : IDCANCEL);
}
