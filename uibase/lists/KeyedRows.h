#pragma once

#include "common/keys.h"
#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"

#include <functional>
#include <map>

// The records of a list that the server knows by a key. The list may be sorted; its form shows them.
class KeyedRows {
public:
    KeyedRows(Field key, int rowLength) : m_key(key), m_rowLength(rowLength) {}

    void ShowIn(CGridworkMng& list) { m_list = &list; }
    void Clear();
    void Add(const std::vector<TrRow>& rows);  // at the end
    void AddFirst(const std::vector<TrRow>& rows);
    void Put(const TrRow& row);  // in its place; a new one comes first
    void Remove(const CString& key);
    const KeptRow* At(int row) const;  // none: there is no such row
    int Count() const { return GridworkGetRowCount(*m_list); }
    bool Has(const CString& key) const { return m_rows.contains(key); }
    bool HasAny(const std::function<bool(const KeptRow& row)>& isWanted) const;

    // What the user has ticked in the first column. False: nothing is.
    enum class Place { First, Last };
    bool CopyTickedTo(KeyedRows& other, Place place = Place::Last) const;  // but for those that are there
    bool MoveTickedTo(KeyedRows& other, Place place);
    bool RemoveTicked();

private:
    int RowOf(const CString& key) const;  // -1: none

    Field m_key;
    int m_rowLength;
    CGridworkMng* m_list = nullptr;
    std::map<CString, KeptRow, KeyOrder> m_rows;
};
