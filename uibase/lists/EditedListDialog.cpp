#include "uibase/lists/EditedListDialog.h"

#include "uibase/dialog/CClickpadMng.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>
#include <utility>

const MessageTable& EditedListDialog::Table() {
    using C = EditedListDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_SERVER_REPLY, &C::OnRows)
                                          .On(WM_GRID_HEADCLICK, &C::OnHead)
                                          .On(WM_GRID_EDITEND, &C::OnTyped)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

EditedListDialog::EditedListDialog(const DialogForm& form, const EditedList& list, CWnd* parent)
    : CESBaseDlgEx(form, parent), m_look(list) {
    m_title = form.title;
}

BOOL EditedListDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    constexpr int checkBox = 2;
    constexpr COLORREF white = RGB(255, 255, 255);
    GridworkSetBodyBackColor(List(), 1, white, white);
    if (m_look.addColumn >= 0) GridworkSetHeadFlatButton(List(), 0, m_look.addColumn);
    if (m_look.ticksAll) GridworkSetHeadCellType(List(), 0, 0, checkBox);
    Load();
    return TRUE;
}

bool EditedListDialog::MayClose() {
    return !HasUnsaved() || MayLoseTyped(*this);
}

bool EditedListDialog::HasUnsaved() const {
    return std::ranges::any_of(m_rows, [](const Row& row) { return row.isTyped; });
}

void EditedListDialog::Load() {
    m_isLoaded = false;
    m_incoming.clear();
    m_loading.Ask(ListRequest());
}

// After a late answer the window has gone on: then nothing counts as saved but what the list brings.
void EditedListDialog::OnSent(SeriesEnd end) {
    m_made = end == SeriesEnd::Done ? m_sent : Change::None;
    if (end == SeriesEnd::Unanswered) m_sent = Change::None;
    Load();
}

void EditedListDialog::OnRows(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(m_look.rows)) m_incoming.push_back({KeptRow(m_look.rows.rowLength, row)});
    if (reply.HasMore(m_look.next))
        m_loading.AskForMore(m_look.next, reply);
    else
        OnAllLoaded();
}

void EditedListDialog::OnAllLoaded() {
    std::vector<Row> loaded = std::exchange(m_incoming, {});
    Records saved;
    for (const Row& row : loaded) saved.push_back(&row.record);
    const Change made = std::exchange(m_made, Change::None);
    OnLoaded(saved, made != Change::None);
    std::erase_if(loaded, [this](const Row& row) { return !IsListed(row.record); });
    KeepTyped(loaded, made);
    std::vector<Row> added = NewRows(made);
    const bool isFirst = m_rows.empty();
    const CString top = KeyAt(GridworkGetBodyTopRow(List())), focused = KeyAt(GridworkGetBodyFocusRow(List()));
    DropSaved(added, loaded);
    m_rows = std::move(loaded);
    for (Row& row : added) {
        BeginNew(row.record);  // somebody else may have taken its code
        m_rows.push_back(std::move(row));
    }
    m_isLoaded = true;
    ShowAll();
    if (!isFirst && !m_rows.empty()) {
        GridworkSetBodyTopRow(List(), RowOf(top));
        GridworkSetBodyFocusRow(List(), RowOf(focused));
        GridworkRedrawItems(List());
    }
    const char* const done = made == Change::Save ? m_look.saved : made == Change::Delete ? m_look.deleted : "";
    if (*done) Mention(done);
}

// What was typed into rows that weren't ticked waits for its own save, and all of it for another try if the server took no change.
bool EditedListDialog::IsWaiting(int row, Change made) const {
    if (!m_rows[static_cast<std::size_t>(row)].isTyped) return false;
    return made == Change::None || (m_look.hasTicks && !GridworkGetBodyIsChecked(List(), row, 0));
}

// The first of several requests may have brought new rows to the server before another was refused.
void EditedListDialog::DropSaved(std::vector<Row>& added, const std::vector<Row>& loaded) const {
    const auto isKnown = [this](const Row& row) {
        return std::ranges::any_of(
            m_rows, [&](const Row& known) { return !known.isNew && known.record.Text(m_look.key) == row.record.Text(m_look.key); });
    };
    for (const Row& row : loaded) {
        if (isKnown(row)) continue;
        const auto isSame = [&](const Row& typed) {
            return std::ranges::all_of(
                m_look.texts, [&](const auto& text) { return typed.record.Text(text.second) == row.record.Text(text.second); });
        };
        if (const auto same = std::ranges::find_if(added, isSame); same != added.end()) added.erase(same);
    }
}

std::vector<EditedListDialog::Row> EditedListDialog::NewRows(Change made) const {
    std::vector<Row> added;
    for (int i = 0; i < static_cast<int>(m_rows.size()); ++i)
        if (const Row& row = m_rows[static_cast<std::size_t>(i)];
            row.isNew && (m_look.keepsNew || made == Change::None) && IsWaiting(i, made))
            added.push_back(row);
    return added;
}

void EditedListDialog::KeepTyped(std::vector<Row>& loaded, Change made) const {
    for (int i = 0; i < static_cast<int>(m_rows.size()); ++i) {
        const Row& before = m_rows[static_cast<std::size_t>(i)];
        if (before.isNew || !IsWaiting(i, made)) continue;
        const CString key = before.record.Text(m_look.key);
        const auto same = std::ranges::find_if(loaded, [&](const Row& row) { return row.record.Text(m_look.key) == key; });
        if (same != loaded.end()) *same = before;
    }
}

void EditedListDialog::ShowAll() {
    GridworkDeleteAllItem(List());
    for (const Row& row : m_rows) ShowRow(row.record);
    GridworkRedrawItems(List());
}

CString EditedListDialog::KeyAt(int row) const {
    const KeptRow* record = RecordAt(row);
    return record ? record->Text(m_look.key) : CString();
}

// What had no key yet was the last one.
int EditedListDialog::RowOf(const CString& key) const {
    const auto row = std::ranges::find_if(m_rows, [&](const Row& each) { return each.record.Text(m_look.key) == key; });
    return static_cast<int>((row == m_rows.end() ? m_rows.end() - 1 : row) - m_rows.begin());
}

int EditedListDialog::ShowRow(const KeptRow& record) {
    const int row = List().AddRow(record.Row());
    OnShown(row, record);
    return row;
}

void EditedListDialog::OnHead(GridCell head) {
    if (head.column == m_look.addColumn)
        Add();
    else if (m_look.ticksAll)
        TickAllAsHead(List(), head);
}

void EditedListDialog::Add() {
    if (!m_isLoaded) return;
    KeptRow record(m_look.rows.rowLength);
    BeginNew(record);
    m_rows.push_back({.record = record, .isNew = true});
    const int row = ShowRow(record);
    GridworkRedrawItems(List());
    GridworkSetBodyFocusRow(List(), row);
    GridworkSetBodyEditFocus(List(), row, m_look.texts.front().first);
}

void EditedListDialog::OnTyped(GridCell cell) {
    const auto typed = std::ranges::find(m_look.texts, cell.column, &std::pair<int, Field>::first);
    if (cell.row < 0 || cell.row >= static_cast<int>(m_rows.size()) || typed == m_look.texts.end()) return;
    Row& row = m_rows[static_cast<std::size_t>(cell.row)];
    const CString before = row.record.Text(typed->second), text = List().GetItemData(cell.row, cell.column, true).Trim();
    const char* const fault = WhyNotTyped(cell.column, text);
    if (!fault) row.record.Set(typed->second, Typed(cell.column, text));
    row.isTyped = row.isTyped || row.record.Text(typed->second) != before;
    List().SetRow(cell.row, row.record.Row());
    GridworkRedrawItems(List());
    if (fault) Mention(fault);
}

EditedListDialog::Records EditedListDialog::AllRecords() const {
    Records all;
    for (const Row& row : m_rows) all.push_back(&row.record);
    return all;
}

const KeptRow* EditedListDialog::RecordAt(int row) const {
    return row >= 0 && row < static_cast<int>(m_rows.size()) ? &m_rows[static_cast<std::size_t>(row)].record : nullptr;
}

EditedListDialog::Records EditedListDialog::Ticked() const {
    Records ticked;
    for (const int row : TickedRows(List())) ticked.push_back(RecordAt(row));
    return ticked;
}

void EditedListDialog::Save() {
    if (!m_isLoaded) return;
    const Records records = m_look.hasTicks ? Ticked() : AllRecords();
    if (m_look.hasTicks && records.empty()) return Mention("선택된 건이 없습니다");
    if (const char* why = WhyNotSaved(records)) return Mention(why);
    Send(Change::Save, SaveRequests(records));
}

// Rows that were never saved just go.
void EditedListDialog::Delete() {
    if (!m_isLoaded) return;
    std::vector<Row> rows;  // the list may be loaded anew while the user is asked
    for (const int row : TickedRows(List())) rows.push_back(m_rows[static_cast<std::size_t>(row)]);
    if (rows.empty()) return Mention("선택된 건이 없습니다");
    Records records;
    for (const Row& row : rows) records.push_back(&row.record);
    if (!MayDelete(records)) return;
    std::erase_if(records, [&](const KeptRow* record) {
        return std::ranges::any_of(rows, [&](const Row& row) { return &row.record == record && row.isNew; });
    });
    if (records.empty()) return RemoveNew();
    Send(Change::Delete, DeleteRequests(records));
}

void EditedListDialog::RemoveNew() {
    const std::vector<Row> others = NewRows(Change::Delete);
    std::erase_if(m_rows, [](const Row& row) { return row.isNew; });
    std::ranges::copy(others, std::back_inserter(m_rows));
    ShowAll();
}

void EditedListDialog::Send(Change change, std::deque<TrRequest> requests) {
    m_sent = change;
    m_saving.Ask(std::move(requests));
}

std::deque<TrRequest> EditedListDialog::InBlocks(const TrRequest& head, const RowBlock& rows, const Records& records,
                                                 const std::function<void(TrWriter row, const KeptRow& record)>& fill) {
    return ::InBlocks(head, rows, static_cast<int>(records.size()),
                      [&](TrWriter row, int index) { fill(row, *records[static_cast<std::size_t>(index)]); });
}
