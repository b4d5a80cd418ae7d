#include "uibase/export/PagedExport.h"

PagedExport::PagedExport(CESBaseDlgEx& window, SheetExport& sheet, RowRests::MakeRequest wholeText)
    : m_writer(sheet), m_question(window, PendingReply::Input::Free), m_rests(window, std::move(wholeText)) {}

void PagedExport::Begin(PagedSheet sheet, const TrRequest& search) {
    if (IsBusy()) return;
    m_sheet = std::move(sheet);
    m_search = search;
    m_page = 0;
    m_table = {};
    for (const GridColumn& column : m_sheet.columns) m_table.columns.push_back({column.head});
    m_longTexts.clear();
    m_rows.clear();
    AskForPage();
}

void PagedExport::AskForPage() {
    m_search->Number(m_sheet.page, m_page++);
    m_sheet.prepare(*m_search);
    m_question.Ask(*m_search);
}

void PagedExport::TakePage(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(m_sheet.rows);
    for (const TrRow& row : rows) AddRow(row);
    if (m_page == 1) m_total = static_cast<std::size_t>(reply.Number(m_sheet.total));
    if (!rows.empty() && m_page * m_sheet.pageSize < reply.Number(m_sheet.total))
        AskForPage();
    else if (m_table.rows.size() < m_total)
        m_writer.Fail();
    else if (m_longTexts.empty())
        Write();
    else
        m_rests.Fetch(m_longTexts);
}

void PagedExport::AddRow(const TrRow& row) {
    const CString key = row.Text(m_sheet.key);
    if (m_rows.contains(key)) return;
    if (row.Text(m_sheet.hasMore) == "1") m_longTexts.push_back(key);
    m_rows[key] = m_table.rows.size();
    std::vector<CString>& cells = m_table.rows.emplace_back();
    for (const GridColumn& column : m_sheet.columns) {
        CString text = column.value ? column.value(row).text : FormattedField(row.Text(column.field), column.type);
        cells.push_back(std::move(text));
    }
}

void PagedExport::TakeRest(const TrReply& reply) {
    const std::optional<CString> key = m_rests.Take(reply);
    if (!key) return;
    m_table.rows[m_rows[*key]][static_cast<std::size_t>(m_sheet.textColumn)] = reply.Text(m_sheet.wholeText);
    if (!m_rests.IsBusy()) Write();
}

void PagedExport::Write() {
    m_writer.Write(std::move(m_table), m_sheet.path);
}
