#include "admin/organisation/CESAdminRankDuty.h"

#include "transactions/organisation.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>

namespace {

enum Item { Ranks = 4109, Duties = 4111, AddRankButton = 4114, AddDutyButton = 4116, EndButton = 4073 };
enum Column { Number, Name, SaveButton, DeleteButton };
constexpr int longestName = 50;

int GridOf(const CString& list) {
    return list == "1" ? Ranks : Duties;
}

const char* ListOf(int grid) {
    return grid == Ranks ? "1" : "2";
}

GridForm NamesForm(const char* head) {
    return {.columns = {{.head = "정렬", .rate = 12},
                        {.head = head, .rate = 60, .align = ColumnAlign::Left, .kind = ColumnKind::Edit, .longest = longestName},
                        {.head = "저장", .rate = 14, .kind = ColumnKind::FlatButton},
                        {.head = "삭제", .rate = 14, .kind = ColumnKind::FlatButton}},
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
                                          .On(WM_SERVER_REPLY, 9106, &C::OnNames)
                                          .On(WM_SERVER_REPLY, 9107, &C::OnSaved)
                                          .On(WM_GRID_CELLCLICK, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, AddRankButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, AddDutyButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminRankDuty::CESAdminRankDuty(CWnd* parent) : AdminDialog(Form(), parent) {}

BOOL CESAdminRankDuty::OnInitDialog() {
    AdminDialog::OnInitDialog();
    Load("1");
    return TRUE;
}

void CESAdminRankDuty::Load(const char* list) {
    TrRequest request(9106, tr9106::length, m_hWnd);
    request.Text(tr9106::list, list).Text(tr9106::companyId, m_user.companyId.Text());
    m_question.Ask(request);
}

void CESAdminRankDuty::OnNames(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const CString list = m_question.Asked().Text(tr9106::list);
    for (const TrRow& row : reply.Rows(tr9106::entries)) {
        const int code = row.Number(tr9106::entry::code);
        m_saved[GridOf(list)][code] = row.Text(tr9106::entry::name);
        AddRow(GridOf(list), code, row.Text(tr9106::entry::name));
    }
    if (reply.HasMore(tr9106::next))
        m_question.AskForMore(tr9106::next, reply);
    else if (list == "1")
        Load("2");
}

void CESAdminRankDuty::AddRow(int grid, int code, const CString& name) {
    AddListedItem(List(grid), code, {name, "저장", "삭제"});
    const int row = GridworkGetRowCount(List(grid)) - 1;
    GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

// The server hears of a new one when it has a name.
void CESAdminRankDuty::Add(WPARAM button, LPARAM) {
    const int grid = button == AddRankButton ? Ranks : Duties;
    int highest = 0;
    for (int row = 0; row < GridworkGetRowCount(List(grid)); ++row) highest = std::max(highest, ListedItem(List(grid), row));
    AddRow(grid, highest + 1, "");
    GridworkSetBodyEditFocus(List(grid), GridworkGetRowCount(List(grid)) - 1, Name);
}

void CESAdminRankDuty::OnCell(WPARAM grid, LPARAM lParam) {
    const GridCell cell = CellOf(lParam);
    if (ListedItem(List(static_cast<int>(grid)), cell.row) < 0) return;
    if (cell.column == SaveButton) Save(static_cast<int>(grid), cell.row);
    if (cell.column == DeleteButton) Delete(static_cast<int>(grid), cell.row);
}

void CESAdminRankDuty::Save(int grid, int row) {
    const CString name = List(grid).GetItemData(row, Name, true).Trim();
    const int code = ListedItem(List(grid), row);
    if (name.IsEmpty()) return Tell(grid == Ranks ? "직급명을 입력해 주세요." : "직책명을 입력해 주세요.");
    Send(m_saved[grid].contains(code) ? "3" : "1", grid, code, name);
}

void CESAdminRankDuty::Delete(int grid, int row) {
    const int code = ListedItem(List(grid), row);
    const auto saved = m_saved[grid].find(code);
    if (saved == m_saved[grid].end()) return RemoveRow(grid, code);
    const CString name = saved->second;
    if (Confirms(*this, CString::Formatted("[%s] 항목을 삭제하시겠습니까?", name.GetString()))) Send("2", grid, code, name);
}

void CESAdminRankDuty::Send(const char* mode, int grid, int code, const CString& name) {
    TrRequest request(9107, tr9107::length, m_hWnd);
    request.Text(tr9107::mode, mode).Text(tr9107::list, ListOf(grid)).Text(tr9107::companyId, m_user.companyId.Text());
    request.AddRow(tr9107::entries).Text(tr9106::entry::code, std::to_string(code).c_str()).Text(tr9106::entry::name, name);
    m_saving.Change(request);
}

void CESAdminRankDuty::OnSaved(const TrReply& reply) {
    if (!m_saving.Accepts(reply)) return;
    m_hasChanged = true;
    const TrRow asked = m_saving.Asked(), entry = asked.Rows(tr9107::entries).front();
    const int grid = GridOf(asked.Text(tr9107::list)), code = entry.Number(tr9106::entry::code);
    if (asked.Text(tr9107::mode) == "2") {
        m_saved[grid].erase(code);
        RemoveRow(grid, code);
    } else {
        m_saved[grid][code] = entry.Text(tr9106::entry::name);
    }
}

void CESAdminRankDuty::RemoveRow(int grid, int code) {
    int row = 0;
    while (row < GridworkGetRowCount(List(grid)) && ListedItem(List(grid), row) != code) ++row;
    GridworkDeleteItem(List(grid), row, 1, 0);
    for (; row < GridworkGetRowCount(List(grid)); ++row)
        GridworkSetBodyText(List(grid), row, Number, CString::Formatted("%d", row + 1), -1, 0);
    GridworkRedrawItems(List(grid));
}

bool CESAdminRankDuty::HasUnsaved() const {
    for (const int grid : {Ranks, Duties}) {
        const auto names = m_saved.find(grid);
        for (int row = 0; row < GridworkGetRowCount(List(grid)); ++row) {
            const CString typed = List(grid).GetItemData(row, Name, true).Trim();
            const int code = ListedItem(List(grid), row);
            const bool isSaved = names != m_saved.end() && names->second.contains(code);
            if (typed != (isSaved ? names->second.at(code) : CString())) return true;
        }
    }
    return false;
}

bool CESAdminRankDuty::MayClose() {
    return !HasUnsaved() || MayLoseTyped(*this);
}

void CESAdminRankDuty::Close() {
    EndDialog(m_hasChanged ? IDOK : IDCANCEL);
}
