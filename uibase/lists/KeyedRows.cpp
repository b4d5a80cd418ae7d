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

void KeyedRows::AddFirst(const std::vector<TrRow>& rows) {
    for (const TrRow& row : rows | std::views::reverse) {
        m_rows.insert_or_assign(row.Text(m_key), KeptRow(m_rowLength, row));
        GridworkInsertBodyText(*m_list, 0, "", 0, 0);
        m_list->SetRow(0, row);
        GridworkSetBodyHideItem(*m_list, 0, row.Text(m_key));
    }
    m_list->Redraw();
}

void KeyedRows::Put(const TrRow& row) {
    const CString key = row.Text(m_key);
    const int known = RowOf(key);
    if (known < 0) return AddFirst({row});
    m_rows.insert_or_assign(key, KeptRow(m_rowLength, row));
    m_list->SetRow(known, row);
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

bool KeyedRows::HasAny(const std::function<bool(const KeptRow& row)>& isWanted) const {
    return std::ranges::any_of(m_rows, [&](const auto& each) { return isWanted(each.second); });
}

int KeyedRows::RowOf(const CString& key) const {
    for (int row = 0; row < GridworkGetRowCount(*m_list); ++row)
        if (SameKey(m_list->GetBodyHideItem(row), key)) return row;
    return -1;
}

bool KeyedRows::CopyTickedTo(KeyedRows& other, Place place) const {
    const std::vector<int> ticked = TickedRows(*m_list);
    std::vector<TrRow> copied;
    for (const int row : ticked)
        if (!other.Has(At(row)->Text(m_key))) copied.push_back(At(row)->Row());
    place == Place::First ? other.AddFirst(copied) : other.Add(copied);
    return !ticked.empty();
}

bool KeyedRows::MoveTickedTo(KeyedRows& other, Place place) {
    CopyTickedTo(other, place);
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
