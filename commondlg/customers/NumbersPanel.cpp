#include "commondlg/customers/NumbersPanel.h"

#include "transactions/customers.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"

#include <ranges>

namespace {

enum Item { Title = 4075, AddButton, DeleteButton, SaveButton, Numbers };
enum Column { Checked, Number, Note };
constexpr const char *toList = "0", *toSave = "1", *toDelete = "2";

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
    m_question.End();
    m_customerKey = customerKey;
    m_numbers.clear();
    GridworkDeleteAllItem(List());
    if (!customerKey.IsEmpty()) SendChecked(toList);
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

void NumbersPanel::SaveChecked() {
    for (const int row : CheckedRows())
        if (m_numbers[static_cast<std::size_t>(row)].IsEmpty()) return Mention("전화번호를 입력해 주세요.");
    SendChecked(toSave);
}

void NumbersPanel::DeleteChecked() {
    SendChecked(toDelete);
}

void NumbersPanel::SendChecked(const CString& mode) {
    if (m_customerKey.IsEmpty()) return Mention("고객정보를 먼저 저장해 주세요.");
    TrRequest request(2016, tr2016::length, m_hWnd);
    request.Text(tr2016::companyId, GetCompanyID()).Text(tr2016::customerKey, m_customerKey).Text(tr2016::mode, mode);
    if (mode != toList) {
        const std::vector<int> rows = CheckedRows();
        if (rows.empty()) return Mention("선택된 건이 없습니다");
        for (const int row : rows) {
            if (!request.HasRoom(tr2016::numbers)) return Mention("한 번에 116건까지 선택할 수 있습니다.");
            TrWriter number = request.AddRow(tr2016::numbers);
            number.Text(tr2016::number::number, m_numbers[static_cast<std::size_t>(row)]);
            number.Text(tr2016::number::label, Control<CGridworkMng>(Numbers).GetItemData(row, Note, true));
        }
    }
    m_question.Ask(request);
}

void NumbersPanel::OnNumbers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const CString mode = reply.Text(tr2016::mode);
    if (mode == toList) return ShowNumbers(reply);
    for (const int row : CheckedRows() | std::views::reverse) {
        if (mode == toSave) {
            GridworkSetBodyCheckBox(List(), row, Checked, 0, 0);
        } else {
            GridworkDeleteItem(List(), row, 1, 1);
            m_numbers.erase(m_numbers.begin() + row);
        }
    }
    GridworkRedrawItems(List());
    if (mode == toSave) Mention("저장 완료");
}

void NumbersPanel::ShowNumbers(const TrReply& reply) {
    for (const TrRow& number : reply.Rows(tr2016::numbers)) {
        m_numbers.push_back(number.Text(tr2016::number::number));
        const int row = GridworkAddBodyCheckBox(List(), 0, 0);
        GridworkSetBodyText(List(), row, Number, ShownNumber(m_numbers.back()), -1, 0);
        GridworkSetBodyText(List(), row, Note, number.Text(tr2016::number::label), -1, 0);
    }
    GridworkRedrawItems(List());
}

void NumbersPanel::OnEditBegin(GridCell cell) {
    CString number = m_numbers[static_cast<std::size_t>(cell.row)];
    FormatPhoneNumber(number);
    GridworkSetGridEditText(List(), cell.row, Number, number);
}

void NumbersPanel::OnEditEnd(GridCell cell) {
    CString& number = m_numbers[static_cast<std::size_t>(cell.row)];
    CString typed = Control<CGridworkMng>(Numbers).GetItemData(cell.row, Number);
    typed.Remove('-');
    number = typed.Trim();
    GridworkSetBodyAutoText(List(), cell.row, Number, ShownNumber(number), -1, 0);
}
