#include "commondlg/messages/MessageList.h"

#include "common/keys.h"
#include "store/users.h"
#include "transactions/messages.h"

#include <algorithm>
#include <utility>

TrRequest WholeMessageRequest(const CString& key, int asker, HWND replyTo) {
    const _ESUserInfo user = CurrentUser();
    TrRequest request(3019, tr3019::length, replyTo);
    return request.From(user).Number(tr3019::asker, asker).Text(tr3019::messageKey, key), request;
}

MessageList::MessageList(CESBaseDlgEx& window, MessageTab tab, CGridworkMng& grid, CGlidebarMng& pages)
    : m_window(window),
      m_kind(MessageKinds()[tab]),
      m_tab(tab),
      m_grid(grid),
      m_pages(pages),
      m_question(window, PendingReply::Input::Free),
      m_rests(window, [&window, tab](const CString& key) { return WholeMessageRequest(key, tab, window.m_hWnd); }) {
    GridworkSetBodyColAutoMultiline(m_grid, m_kind.textColumn, 1);
    m_summary = m_kind.summary(TrReply(TrRecord(3024, tr3024::reply::length).Record()));
}

void MessageList::Show(bool show) {
    for (CWnd* control : {static_cast<CWnd*>(m_grid), static_cast<CWnd*>(m_pages)}) control->ShowWindow(show ? SW_SHOW : SW_HIDE);
}

bool MessageList::AskForPage(TrRequest request) {
    request.Number(tr3024::asker, m_tab).Number(tr3024::pageSize, pageSize);
    request.Number(tr3024::page, SliderGetCurrentPage(m_pages));
    return m_question.Ask(request);
}

bool MessageList::TakePage(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return false;
    m_rests.Stop();
    m_wanted = nullptr;
    const std::vector<TrRow> rows = reply.Rows(tr3024::reply::messages);
    m_messages.clear();
    for (const TrRow& row : rows) m_messages.emplace_back(row);
    GridworkDeleteAllItem(m_grid);
    m_grid.AddRows(rows);
    SliderSetTotalCount(m_pages, reply.Number(tr3024::reply::total));
    m_summary = m_kind.summary(reply);

    std::vector<CString> keys;
    for (const ListedMessage& message : m_messages)
        if (!message.isWhole) keys.push_back(message.key);
    m_rests.Fetch(keys);
    return true;
}

void MessageList::TakeRest(const TrReply& reply) {
    const std::optional<CString> key = m_rests.Take(reply);
    if (!key) return;
    const auto message = std::ranges::find_if(m_messages, HasKey(*key), &ListedMessage::key);
    message->Complete(reply);
    ShowText(static_cast<int>(message - m_messages.begin()));
    if (m_wanted && SameKey(m_wantedKey, *key)) std::exchange(m_wanted, nullptr)(*message);
}

void MessageList::ShowText(int row) {
    CString text = m_messages[row].text;
    text.Remove('\r');
    GridworkSetBodyAutoText(m_grid, row, m_kind.textColumn, text, -1, 0);
    GridworkSetBodyCellToolTip(m_grid, row, m_kind.textColumn, text);
}

std::vector<CString> MessageList::ChosenKeys(bool onlyWaiting) const {
    std::vector<CString> keys;
    for (std::size_t row = 0; row < m_messages.size(); ++row) {
        const bool isChosen = GridworkGetBodyIsChecked(m_grid, static_cast<int>(row), m_kind.choiceColumn) != 0;
        if (isChosen && (m_messages[row].isWaiting || !onlyWaiting)) keys.push_back(m_messages[row].key);
    }
    return keys;
}

void MessageList::WithWhole(int row, Action action) {
    if (!HasRow(row)) return;
    const ListedMessage message = m_messages[row];
    if (message.isWhole) return action(message);
    m_wantedKey = message.key;
    m_wanted = std::move(action);
    m_rests.FetchNext(message.key);
}
