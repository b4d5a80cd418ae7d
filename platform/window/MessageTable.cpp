/*
 * Keeps the rows by which a class of windows answers messages and finds the one that fits a
 * message. A table made from a base's copies its rows and goes one depth deeper, and each row
 * notes the depth at which it was added.
 */
#include "platform/window/MessageTable.h"

MessageTable::MessageTable() = default;
MessageTable::MessageTable(const MessageTable& other) = default;
MessageTable::~MessageTable() = default;

MessageTable MessageTable::After(const MessageTable& base) {
    MessageTable table = base;
    ++table.m_depth;
    return table;
}

MessageTable& MessageTable::Add(UINT message, Handler handler) {
    // Replaces an earlier row for the whole message, also one copied from the base.
    m_rows[message].any = {std::move(handler), m_depth};
    return *this;
}

MessageTable& MessageTable::Add(UINT message, WPARAM id, Handler handler) {
    m_rows[message].byId[id] = {std::move(handler), m_depth};
    return *this;
}

MessageTable& MessageTable::Add(UINT message, WPARAM id, int column, Handler handler) {
    m_rows[message].byColumn[NotifyKey(id, column)] = {std::move(handler), m_depth};
    return *this;
}

const MessageTable::Handler* MessageTable::Row::Find(WPARAM id) const {
    if (!byId.empty()) {
        const auto found = byId.find(id);
        // A deeper general row hides a base's row for one id: with id 5 added at depth 0 and the
        // general row at depth 1, id 5 gets the general one.
        if (found != byId.end() && found->second.depth >= any.depth) return &found->second.handler;
    }
    return any.handler ? &any.handler : nullptr;
}

const MessageTable::Handler* MessageTable::Find(UINT message, WPARAM wParam, LPARAM lParam) const {
    const auto found = m_rows.find(message);
    if (found == m_rows.end()) return nullptr;
    const Row& row = found->second;
    if (!row.byColumn.empty()) {
        const auto inColumn = row.byColumn.find(NotifyKey(wParam, ColumnOfCell(lParam)));
        if (inColumn != row.byColumn.end()) return &inColumn->second.handler;
    }
    if (message != WM_NOTIFY) return row.Find(wParam);
    const auto* head = reinterpret_cast<const NMHDR*>(lParam);
    return row.Find(NotifyKey(head->idFrom, head->code));
}
