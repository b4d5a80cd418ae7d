#include "uibase/lists/KeyedRows.h"

#include "uibase/lists/listeditems.h"

#include <algorithm>
#include <ranges>

void KeyedRows::Clear() {
    m_rows.clear();
    GridworkDeleteAllItem(*m_list);
}

void KeyedRows::Add(const std::vector<TrRow>& rows) {
    for (const TrRow& row : rows) {
        m_rows.insert_or_assign(row.Text(m_key), KeptRow(m_rowLength, row));
        GridworkSetBodyHideItem(*m_list, m_list->AddRow(row), row.Text(m_key));
    }
    m_list->Redraw();
}

void KeyedRows::Put(const TrRow& row) {
    const CString key = row.Text(m_key);
    const int known = RowOf(key);
    if (known < 0) GridworkInsertBodyText(*m_list, 0, "", 0, 0);
    m_rows.insert_or_assign(key, KeptRow(m_rowLength, row));
    m_list->SetRow(std::max(0, known), row);
    GridworkSetBodyHideItem(*m_list, std::max(0, known), key);
    m_list->Redraw();
}

void KeyedRows::Remove(const CString& key) {
    const int row = RowOf(key);
    m_rows.erase(key);
    if (row >= 0) GridworkDeleteItem(*m_list, row, 1, 0);
    m_list->Redraw();
}

const KeptRow* KeyedRows::At(int row) const {
    const auto found = m_rows.find(m_list->GetBodyHideItem(row));
    return found == m_rows.end() ? nullptr : &found->second;
}

int KeyedRows::RowOf(const CString& key) const {
    for (int row = 0; row < GridworkGetRowCount(*m_list); ++row)
        if (m_list->GetBodyHideItem(row) == key) return row;
    return -1;
}

bool KeyedRows::CopyTickedTo(KeyedRows& other) const {
    const std::vector<int> ticked = TickedRows(*m_list);
    std::vector<TrRow> copied;
    for (const int row : ticked)
        if (!other.Has(At(row)->Text(m_key))) copied.push_back(At(row)->Row());
    other.Add(copied);
    return !ticked.empty();
}

bool KeyedRows::MoveTickedTo(KeyedRows& other) {
    CopyTickedTo(other);
    return RemoveTicked();
}

bool KeyedRows::RemoveTicked() {
    const std::vector<int> ticked = TickedRows(*m_list);
    for (const int row : ticked | std::views::reverse) {
        m_rows.erase(m_list->GetBodyHideItem(row));
        GridworkDeleteItem(*m_list, row, 1, 0);
    }
    GridworkSetHeadCheckBox(*m_list, 0, 0, 0);
    m_list->Redraw();
    return !ticked.empty();
}
