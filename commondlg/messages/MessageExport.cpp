#include "commondlg/messages/MessageExport.h"

#include "commondlg/messages/MessageList.h"
#include "platform/system/localtime.h"
#include "transactions/messages.h"

MessageExport::MessageExport(CESBaseDlgEx& window)
    : m_sheet(window),
      m_question(window, PendingReply::Input::Free),
      m_rests(window, [&window](const CString& key) { return WholeMessageRequest(key, asker, window.m_hWnd); }) {}

void MessageExport::Begin(const MessageKind& kind, const TrRequest& search) {
    if (m_sheet.IsWriting()) return;
    m_rests.Stop();
    m_kind = &kind;
    m_columns = kind.columns(lookInSheet);
    m_search = search;
    m_page = 0;
    m_table = {};
    for (const GridColumn& column : m_columns) m_table.columns.push_back({column.head});
    m_longTexts.clear();
    m_rows.clear();
    AskForPage();
}

void MessageExport::AskForPage() {
    m_search->Number(tr3024::asker, asker).Number(tr3024::pageSize, MessageList::pageSize).Number(tr3024::page, m_page++);
    m_question.Ask(*m_search);
}

void MessageExport::TakePage(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(tr3024::reply::messages);
    for (const TrRow& row : rows) AddRow(row);
    if (!rows.empty() && m_page * MessageList::pageSize < reply.Number(tr3024::reply::total)) return AskForPage();
    if (m_longTexts.empty()) return Write();
    m_rests.Fetch(m_longTexts);
}

void MessageExport::AddRow(const TrRow& row) {
    const CString key = row.Text(tr3024::message::key);
    if (row.Text(tr3024::message::hasMore) == "1") m_longTexts.push_back(key);
    m_rows[key] = m_table.rows.size();
    std::vector<CString>& cells = m_table.rows.emplace_back();
    for (const GridColumn& column : m_columns) cells.push_back(column.value(row).text);
}

void MessageExport::TakeRest(const TrReply& reply) {
    const std::optional<CString> key = m_rests.Take(reply);
    if (!key) return;
    m_table.rows[m_rows[*key]][static_cast<std::size_t>(m_kind->textColumn)] = reply.Text(tr3019::reply::text);
    if (!m_rests.IsBusy()) Write();
}

void MessageExport::Write() {
    const SYSTEMTIME now = GetLocalTime();
    const CString time =
        CString::Formatted("%04d%02d%02d%02d%02d%02d", now.wYear, now.wMonth, now.wDay, now.wHour, now.wMinute, now.wSecond);
    m_sheet.Write(std::move(m_table), DownloadPath(m_kind->fileName + time));
}
