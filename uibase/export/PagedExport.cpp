#include "uibase/export/PagedExport.h"

#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

constexpr UINT stateEvery = 500;

}  // namespace

PagedExport::PagedExport(CESBaseDlgEx& window, SheetExport& sheet, ExportControls controls, RowRests::MakeRequest wholeText)
    : m_window(window),
      m_writer(sheet),
      m_controls(controls),
      m_question(window, PendingReply::Input::Free),
      m_rests(window, std::move(wholeText)) {}

void PagedExport::Begin(PagedSheet sheet, const TrRequest& search) {
    if (IsBusy()) return;
    m_sheet = std::move(sheet);
    m_search = search;
    m_page = 0;
    m_table = {};
    for (const GridColumn& column : m_sheet.columns) m_table.columns.push_back({column.head, column.isCount});
    m_longTexts.clear();
    m_rows.clear();
    m_whole = m_total = 0;
    AskForPage();
    ShowState();
    m_window.SetTimer(reinterpret_cast<TimerId>(this), stateEvery, [this](HWND, TimerId) { ShowState(); });
}

bool PagedExport::MayClose() const {
    return !IsFetching() || Confirms(m_window, "엑셀파일을 저장하는 중입니다.\n창을 닫으면 저장되지 않습니다.\n닫으시겠습니까?");
}

// The window may write another count meanwhile.
void PagedExport::ShowState() {
    CString text;
    LabelGetText(m_window.GetDlgItem(m_controls.count), &text);
    if (text.Right(m_state.GetLength()) == m_state) text = text.Left(text.GetLength() - m_state.GetLength());
    m_state =
        IsBusy() ? CString::Formatted(" (저장 중 %d%%)", static_cast<int>(m_whole * 100 / std::max<std::size_t>(m_total, 1))) : "";
    m_window.PutText(m_controls.count, text + m_state);
    m_window.EnableControl(m_controls.button, !IsBusy());
    if (!IsBusy()) m_window.KillTimer(reinterpret_cast<TimerId>(this));
}

void PagedExport::AskForPage() {
    m_search->Number(m_sheet.page, m_page++);
    m_sheet.prepare(*m_search);
    m_question.Ask(*m_search);
}

void PagedExport::TakePage(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(m_sheet.rows);
    for (const TrRow& row : rows)
        if (m_rows.emplace(row.Bytes({0, m_sheet.rows.rowLength})).second) AddRow(row);
    if (m_page == 1) m_total = static_cast<std::size_t>(reply.Number(m_sheet.total));
    if (!rows.empty() && m_page * m_sheet.pageSize < reply.Number(m_sheet.total))
        AskForPage();
    else if (m_table.rows.size() < m_total)
        m_writer.Fail();
    else if (m_longTexts.empty())
        Write();
    else
        FetchLongTexts();
}

void PagedExport::AddRow(const TrRow& row) {
    if (row.Text(m_sheet.hasMore) == "1")
        m_longTexts.emplace(row.Text(m_sheet.key), m_table.rows.size());
    else
        ++m_whole;
    std::vector<CString>& cells = m_table.rows.emplace_back();
    for (const GridColumn& column : m_sheet.columns) {
        CString text = column.value ? column.value(row).text : FormattedField(row.Text(column.field), column.type);
        cells.push_back(std::move(text));
    }
}

void PagedExport::FetchLongTexts() {
    std::vector<CString> keys;
    for (const auto& [key, row] : m_longTexts)
        if (keys.empty() || !SameKey(keys.back(), key)) keys.push_back(key);
    m_rests.Fetch(keys);
}

void PagedExport::TakeRest(const TrReply& reply) {
    const std::optional<CString> key = m_rests.Take(reply);
    if (!key) return;
    const auto column = std::ranges::find(m_sheet.columns, true, &GridColumn::hasLongText) - m_sheet.columns.begin();
    const auto [first, behind] = m_longTexts.equal_range(*key);
    for (auto text = first; text != behind; ++text, ++m_whole) {
        std::vector<CString>& cells = m_table.rows[text->second];
        if (column < std::ssize(cells)) cells[column] = reply.Text(m_sheet.wholeText);
    }
    if (!m_rests.IsBusy()) Write();
}

void PagedExport::Write() {
    m_writer.Write(std::move(m_table), m_sheet.path);
}
