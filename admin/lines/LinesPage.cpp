#include "admin/lines/LinesPage.h"

#include "admin/lines/linerules.h"
#include "admin/lines/linesform.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/rights.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

using namespace companylines;

namespace {

constexpr int Number = 1;  // column
constexpr int fixedColumns = 6;

}  // namespace

const MessageTable& LinesPage::Messages() const {
    using C = LinesPage;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnLines)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::AddNew)
                                          .On(WM_BUTTON_CLICK, AddStatisticsButton, &C::AddForStatistics)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
                                          .On(WM_GRID_CELLCLICK, companylines::Lines, &C::OnCell)
                                          .On(WM_GRID_COMBOSELECT, companylines::Lines, &C::OnChosen)
                                          .On(WM_GRID_EDITEND, companylines::Lines, &C::OnEdited);
    return table;
}

LinesPage::LinesPage(std::function<void()> listener) : CESBaseDlgEx(Form()), m_listener(std::move(listener)) {}

BOOL LinesPage::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    GridworkSetFixedColumn(List(), fixedColumns);
    for (int col = 0; col < List().ColumnCount(); ++col) {
        const Column& column = Columns()[col];
        if (CString(column.head).Find('\n') >= 0) GridworkSetHeadCellMultiline(List(), 0, col, 1);
        for (const CodeName& each : column.codes) GridworkAddBodyComboData(List(), col, each.name, each.code);
    }
    for (const int item : {StatisticsTitle, StatisticsCount, StatisticsUnit, AddStatisticsButton})
        GetDlgItem(item)->ShowWindow(IsHeadOfficeStaff() ? SW_SHOW : SW_HIDE);
    ShowNone();
    return TRUE;
}

CGridworkMng& LinesPage::List() const {
    return Control<CGridworkMng>(companylines::Lines);
}

CompanyLine& LinesPage::At(int row) {
    return m_lines.at(ListedItem(List(), row));
}

void LinesPage::ShowNone() {
    m_company.Empty();
    m_reading.End();
    m_saving.Leave();
    m_lines.clear();
    GridworkDeleteAllItem(List());
    Add(CompanyLine(), true);
    GridworkRedrawItems(List());
}

void LinesPage::ShowLinesOf(const CString& id) {
    m_company = id;
    m_lines.clear();
    GridworkDeleteAllItem(List());
    m_reading.Ask(CompanyLinesRequest(m_user.userKey.Text(), id, m_hWnd));
}

void LinesPage::OnLines(const TrReply& reply) {
    if (!m_reading.Accepts(reply)) return;
    for (const TrRow& line : reply.Rows(tr9004::reply::lines)) Add(CompanyLine(line), false);
    if (reply.HasMore(tr9004::next)) {
        m_reading.AskForMore(tr9004::next, reply);
        return;
    }
    List().Redraw();
    m_listener();
}

void LinesPage::Add(CompanyLine line, bool ticked) {
    const int item = m_countAdded++;  // a late answer is for no other line
    m_lines.emplace(item, std::move(line));
    const int row = GridworkAddBodyCheckBox(List(), ticked, 0);
    GridworkSetBodyHideItem(List(), row, CString::Formatted("%d", item));
    GridworkSetBodyText(List(), row, Number, CString::Formatted("%02d", row + 1), -1, 0);
    ShowRow(row);
}

void LinesPage::ShowRow(int row) {
    List().SetRow(row, At(row).Row());
    EnableCells(row);
}

void LinesPage::EnableCells(int row) {
    const CompanyLine& line = At(row);
    for (int col = fixedColumns - 1; col < List().ColumnCount(); ++col) {
        const Field field = Columns()[col].field;
        const bool isSales = field.offset == tr9004::line::isSales.offset;
        GridworkSetBodyCellEnable(List(), row, col, isSales ? m_isBranch : MayChange(line, field));
    }
}

void LinesPage::RemoveRow(int row) {
    m_lines.erase(ListedItem(List(), row));
    GridworkDeleteItem(List(), row, 1, 0);
    for (int next = row; next < GridworkGetRowCount(List()); ++next)
        GridworkSetBodyText(List(), next, Number, CString::Formatted("%02d", next + 1), -1, 0);
}

void LinesPage::EnableSales(bool isBranch) {
    m_isBranch = isBranch;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) EnableCells(row);
    GridworkRedrawItems(List());
}

bool LinesPage::HasUnsaved() const {
    return std::ranges::any_of(m_lines, [](const auto& each) { return each.second.IsChanged(); });
}

std::vector<CustomerCompany::Line> LinesPage::SoldTo() const {
    std::vector<CustomerCompany::Line> lines;
    for (const auto& [item, line] : m_lines)
        if (!line.IsNew()) lines.push_back({line.Saved(tr9004::line::userId), line.SavedProduct()});
    return lines;
}
