#include "uibase/lists/EditedListDialog.h"

#include "common/RowAt.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/lists/listeditems.h"
#include "uibase/lists/ListPlace.h"

#include <algorithm>
#include <numeric>
#include <utility>

const MessageTable& EditedListDialog::Table() {
    using C = EditedListDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_GRID_HEADCLICK, &C::OnHead)
                                          .On(WM_GRID_EDITEND, &C::OnTyped)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

EditedListDialog::EditedListDialog(const DialogForm& form, const EditedList& list, CWnd* parent)
    : CESBaseDlgEx(form, parent), m_look(list) {}

BOOL EditedListDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    constexpr COLORREF white = RGB(255, 255, 255);
    GridworkSetBodyBackColor(List(), 1, white, white);
    if (m_look.addColumn >= 0) GridworkSetHeadFlatButton(List(), 0, m_look.addColumn);
    Load(Change::None, HoldReason::Loads);
    return TRUE;
}

bool EditedListDialog::HasUnsaved() const {
    return std::ranges::any_of(m_rows, [this](const Row& row) { return IsTyped(row); });
}

bool EditedListDialog::IsTyped(const Row& row) const {
    return std::ranges::any_of(m_look.texts,
                               [&](const auto& text) { return row.record.Text(text.second) != row.loaded.Text(text.second); });
}

void EditedListDialog::ShowAll() {
    const ListPlace place(List());
    GridworkDeleteAllItem(List());
    for (const Row& row : m_rows) ShowRow(row);
    place.Restore();
    List().Redraw();
}

int EditedListDialog::ShowRow(const Row& row) {
    const int shown = List().AddRow(row.record.Row());
    GridworkSetBodyHideItem(List(), shown, row.record.Text(m_look.key));
    if (m_look.hasTicks && row.isChosen) GridworkSetBodyCheckBox(List(), shown, 0, 1, 0);
    OnShown(shown, row.record);
    return shown;
}

void EditedListDialog::OnHead(GridCell head) {
    if (head.column == m_look.addColumn) Add();
}

void EditedListDialog::Add() {
    if (!m_isLoaded) return;
    KeptRow record(m_look.rows.rowLength);
    BeginNew(record);
    m_rows.push_back({.record = record, .loaded = record, .isNew = true});
    const int row = ShowRow(m_rows.back());
    GridworkRedrawItems(List());
    GridworkSetBodyFocusRow(List(), row);
    GridworkSetBodyEditFocus(List(), row, m_look.texts.front().first);
}

void EditedListDialog::OnTyped(GridCell cell) {
    const auto typed = std::ranges::find(m_look.texts, cell.column, &std::pair<int, Field>::first);
    Row* const row = RowAt(m_rows, cell.row);
    if (!row || typed == m_look.texts.end()) return;
    const CString text = List().GetItemData(cell.row, cell.column, true).Trim();
    const char* const fault = WhyNotTyped(cell.column, text);
    if (!fault) row->record.Set(typed->second, Typed(cell.column, text));
    List().SetRow(cell.row, row->record.Row());
    GridworkRedrawItems(List());
    if (fault) Mention(fault);
}

EditedListDialog::Records EditedListDialog::AllRecords() const {
    Records all;
    for (const Row& row : m_rows) all.push_back(&row.record);
    return all;
}

const KeptRow* EditedListDialog::RecordAt(int row) const {
    const Row* found = RowAt(m_rows, row);
    return found ? &found->record : nullptr;
}

std::vector<int> EditedListDialog::ChosenRows() const {
    if (m_look.hasTicks) return TickedRows(List());
    std::vector<int> all(m_rows.size());
    std::iota(all.begin(), all.end(), 0);
    return all;
}

void EditedListDialog::Choose(const std::vector<int>& rows) {
    for (Row& row : m_rows) row.isChosen = false;
    for (const int row : rows) m_rows[row].isChosen = true;
}

void EditedListDialog::Save() {
    if (!m_isLoaded) return;
    const std::vector<int> chosen = ChosenRows();
    if (m_look.hasTicks && chosen.empty()) return Mention("선택된 건이 없습니다");
    Records records;
    for (const int row : chosen) records.push_back(RecordAt(row));
    if (const char* why = WhyNotSaved(records)) return Mention(why);
    Choose(chosen);
    m_saving.Look(ListRequest(), m_look.next, [this](const std::vector<TrReply>& now) {
        TakeLoaded(now, Change::None);
        SendChosen();
    });
}

void EditedListDialog::SendChosen() {
    if (!m_look.hasTicks)
        for (Row& row : m_rows) row.isChosen = true;  // also what others have added
    Records records;
    for (const Row& row : m_rows)
        if (row.isChosen) records.push_back(&row.record);
    if (!records.empty() || !m_look.hasTicks) Send(Change::Save, SaveRequests(records));
}

// Rows that were never saved just go.
void EditedListDialog::Delete() {
    if (!m_isLoaded) return;
    Choose(TickedRows(List()));
    std::vector<Row> rows;  // the list may be loaded anew while the user is asked
    std::ranges::copy_if(m_rows, std::back_inserter(rows), &Row::isChosen);
    if (rows.empty()) return Mention("선택된 건이 없습니다");
    Records records;
    for (const Row& row : rows) records.push_back(&row.record);
    if (!MayDelete(records)) return;
    std::erase_if(records, [&](const KeptRow* record) {
        return std::ranges::any_of(rows, [&](const Row& row) { return &row.record == record && row.isNew; });
    });
    records.empty() ? RemoveNew() : Send(Change::Delete, DeleteRequests(records));
}

void EditedListDialog::RemoveNew() {
    std::erase_if(m_rows, [](const Row& row) { return row.isNew && row.isChosen; });
    ShowAll();
}

// After a late answer the window has gone on: then nothing counts as saved but what the list brings, to us or to the next save,
// which looks at it already.
void EditedListDialog::Send(Change change, std::deque<TrRequest> requests) {
    const auto load = [this, change, wasLate = false](SaveEnd end, const SavedRequests&) mutable {
        const bool isMade = end == SaveEnd::Done && !wasLate;
        wasLate = end == SaveEnd::Late;
        m_mayBeSaved = true;
        if (change == Change::Delete && !isMade) Choose({});
        if (!wasLate && !m_saving.IsBusy()) Load(isMade ? change : Change::None, HoldReason::Saves);
    };
    m_saving.Send(std::move(requests), load, WhenSent());
}

std::deque<TrRequest> EditedListDialog::InBlocks(const TrRequest& head, const RowBlock& rows, const Records& records,
                                                 const std::function<void(TrWriter row, const KeptRow& record)>& fill) {
    return ::InBlocks(head, rows, static_cast<int>(records.size()), [&](TrWriter row, int index) { fill(row, *records[index]); });
}
