#include "commondlg/customers/NumbersPanel.h"

#include "common/formatting.h"
#include "store/process.h"
#include "transactions/customers.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"

#include <algorithm>
#include <ranges>

namespace {

enum Item { Title = 4075, AddButton, DeleteButton, SaveButton, Numbers };
enum Column { Checked, Number, Note };
constexpr const char *toList = "0", *toSave = "1", *toDelete = "2";
constexpr const char* nothingChosen = "선택된 건이 없습니다";

const GridForm numbers{.columns = {{.rate = 8, .kind = ColumnKind::Check},
                                   {.head = "전화번호",
                                    .rate = 46,
                                    .align = ColumnAlign::Left,
                                    .kind = ColumnKind::Edit,
                                    .longest = tr2016::number::number.width},
                                   {.head = "구분",
                                    .rate = 46,
                                    .align = ColumnAlign::Left,
                                    .kind = ColumnKind::Edit,
                                    .longest = tr2016::number::label.width}},
                       .rows = 3,
                       .bodyLines = BottomLine,
                       .frame = TopLine | BottomLine};

const DialogForm& Form() {
    static const DialogForm form("", 194, 88,
                                 {
                                     {Title, 0, 2, 80, 12, TextLabel("전화번호 관리").With(LabelSetFontBold, 1)},
                                     {AddButton, 95, 0, 31, 15, Becomes<CESFlatButton>("추가")},
                                     {DeleteButton, 129, 0, 31, 15, Becomes<CESFlatButton>("삭제")},
                                     {SaveButton, 163, 0, 31, 15, Becomes<CESFlatButton>("저장")},
                                     {Numbers, 0, 18, 194, 70, Becomes<CGridworkMng>(numbers)},
                                 },
                                 PageStyle);
    return form;
}

}  // namespace

const MessageTable& NumbersPanel::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 2016, &NumbersPanel::OnNumbers)
                                          .On(WM_BUTTON_CLICK, AddButton, &NumbersPanel::AddNumber)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &NumbersPanel::DeleteChecked)
                                          .On(WM_BUTTON_CLICK, SaveButton, &NumbersPanel::SaveChecked)
                                          .On(WM_GRID_EDITBEGIN, Numbers, Number, &NumbersPanel::OnEditBegin)
                                          .On(WM_GRID_EDITEND, Numbers, Number, &NumbersPanel::OnEditEnd);
    return table;
}

NumbersPanel::NumbersPanel() : CESBaseDlgEx(Form()) {}

void NumbersPanel::ShowNumbersOf(const CString& customerKey) {
    m_loading.End();
    m_saving.Leave();
    m_customerKey = customerKey;
    m_numbers.clear();
    GridworkDeleteAllItem(List());
    if (!customerKey.IsEmpty()) m_loading.Ask(Request(toList));
}

void NumbersPanel::AddNumber() {
    m_numbers.emplace_back();
    const int row = GridworkAddBodyCheckBox(List(), 1, 0);
    GridworkRedrawItems(List());
    GridworkSetBodyEditFocus(List(), row, Number);
}

std::vector<int> NumbersPanel::CheckedRows() const {
    std::vector<int> checked;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row)
        if (GridworkGetBodyIsChecked(List(), row, Checked)) checked.push_back(row);
    return checked;
}

NumbersPanel::Entry NumbersPanel::At(int row) const {
    return {m_numbers[row].number, Control<CGridworkMng>(Numbers).GetItemData(row, Note, true)};
}

bool NumbersPanel::HasUnsaved() const {
    const CWnd* focus = CWnd::GetFocus();
    CWnd* const list = List();
    if (focus && list->IsChild(focus)) return true;  // the user is typing in a cell
    for (int row = 0; row < static_cast<int>(m_numbers.size()); ++row)
        if (At(row) != m_numbers[row].saved) return true;
    return false;
}

TrRequest NumbersPanel::Request(const char* mode) const {
    TrRequest request(2016, tr2016::length, m_hWnd);
    request.Text(tr2016::companyId, GetCompanyID()).Text(tr2016::customerKey, m_customerKey).Text(tr2016::mode, mode);
    return request;
}

void NumbersPanel::AddEntry(TrRequest& request, const Entry& entry) {
    request.AddRow(tr2016::numbers).Text(tr2016::number::number, entry.number).Text(tr2016::number::label, entry.label);
}

bool NumbersPanel::SaveUnsaved(std::function<void()> whenSaved) {
    std::vector<int> rows;
    for (int row = 0; row < static_cast<int>(m_numbers.size()); ++row)
        if (const Entry entry = At(row); !entry.number.IsEmpty() && entry != m_numbers[row].saved) rows.push_back(row);
    if (!rows.empty()) Save(rows, std::move(whenSaved));
    return !rows.empty();
}

void NumbersPanel::SaveChecked() {
    const std::vector<int> rows = CheckedRows();
    if (rows.empty()) return Mention(nothingChosen);
    for (const int row : rows)
        if (At(row).number.IsEmpty()) return Mention("전화번호를 입력해 주세요.");
    Save(rows, [this] { Mention("저장 완료"); });
}

// A corrected number is added first, and the former one deleted after that.
void NumbersPanel::Save(const std::vector<int>& rows, std::function<void()> whenSaved) {
    TrRequest added = Request(toSave), corrected = Request(toDelete);
    for (const int row : rows) {
        const Entry entry = At(row);
        AddEntry(added, entry);
        const Entry& before = m_numbers[row].saved;
        if (!before.number.IsEmpty() && std::ranges::find(m_numbers, before.number, &Listed::number) == m_numbers.end())
            AddEntry(corrected, before);
    }
    Send({added, corrected}, std::move(whenSaved));
}

// Numbers that were never saved just leave the list.
void NumbersPanel::DeleteChecked() {
    const std::vector<int> rows = CheckedRows();
    if (rows.empty()) return Mention(nothingChosen);
    TrRequest deleted = Request(toDelete);
    for (const int row : rows | std::views::reverse) {
        const Entry& saved = m_numbers[row].saved;
        saved.number.IsEmpty() ? Remove(row) : AddEntry(deleted, saved);
    }
    GridworkRedrawItems(List());
    Send({deleted}, [] {});
}

void NumbersPanel::Send(std::deque<TrRequest> requests, std::function<void()> whenChanged) {
    for (const TrRequest& request : requests)
        if (!request.IsComplete()) return Mention("한 번에 116건까지 선택할 수 있습니다.");
    std::erase_if(requests, [](const TrRequest& request) { return request.Row().Number(tr2016::numbers.count) == 0; });
    if (requests.empty()) return;
    if (m_customerKey.IsEmpty()) return Mention("고객정보를 먼저 저장해 주세요.");
    m_saving.Send(std::move(requests), [this, whenChanged = std::move(whenChanged)](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        for (const SavedRequest& each : saved) OnChanged(each.request.Row());
        whenChanged();
    });
}

void NumbersPanel::OnNumbers(const TrReply& reply) {
    if (m_loading.Accepts(reply)) ShowNumbers(reply);
}

void NumbersPanel::OnChanged(const TrRow& request) {
    const bool isSaved = request.Text(tr2016::mode) == toSave;
    for (const TrRow& changed : request.Rows(tr2016::numbers)) {
        const Entry entry{changed.Text(tr2016::number::number), changed.Text(tr2016::number::label)};
        for (int row = static_cast<int>(m_numbers.size()) - 1; row >= 0; --row) {
            Listed& listed = m_numbers[row];
            if (isSaved && listed.number == entry.number) {
                listed.saved = entry;
                GridworkSetBodyCheckBox(List(), row, Checked, 0, 0);
            } else if (!isSaved && listed.saved.number == entry.number) {
                Remove(row);
            }
        }
    }
    GridworkRedrawItems(List());
}

void NumbersPanel::Remove(int row) {
    GridworkDeleteItem(List(), row, 1, 1);
    m_numbers.erase(m_numbers.begin() + row);
}

void NumbersPanel::ShowNumbers(const TrReply& reply) {
    for (const TrRow& number : reply.Rows(tr2016::numbers)) {
        const Entry saved{number.Text(tr2016::number::number), number.Text(tr2016::number::label)};
        m_numbers.push_back({saved.number, saved});
        const int row = GridworkAddBodyCheckBox(List(), 0, 0);
        GridworkSetBodyText(List(), row, Number, ShownNumber(saved.number), -1, 0);
        GridworkSetBodyText(List(), row, Note, saved.label, -1, 0);
    }
    List().Redraw();
}

void NumbersPanel::OnEditBegin(GridCell cell) {
    CString number = At(cell.row).number;
    FormatPhoneNumber(number);
    GridworkSetGridEditText(List(), cell.row, Number, number);
}

void NumbersPanel::OnEditEnd(GridCell cell) {
    CString& number = m_numbers[cell.row].number;
    number = PlainNumber(List().GetItemData(cell.row, Number));
    GridworkSetBodyAutoText(List(), cell.row, Number, ShownNumber(number), -1, 0);
}
