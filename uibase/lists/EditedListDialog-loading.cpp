// What the user has typed meets what the server has now.

#include "common/keys.h"
#include "transactions/merging.h"
#include "uibase/lists/EditedListDialog.h"

#include <algorithm>
#include <utility>

void EditedListDialog::Load(Change made, HoldReason reason) {
    const auto take = [this, made](const std::vector<TrReply>& now) { TakeLoaded(now, made); };
    m_saving.Look(ListRequest(), m_look.next, take, reason);
}

void EditedListDialog::TakeLoaded(const std::vector<TrReply>& blocks, Change made) {
    std::vector<Row> loaded;
    for (const TrReply& block : blocks)
        for (const TrRow& row : block.Rows(m_look.rows)) {
            const KeptRow record(m_look.rows.rowLength, row);
            loaded.push_back({record, record});
        }
    Records saved;
    for (const Row& row : loaded) saved.push_back(&row.loaded);
    m_look.keep(saved, false, m_user.userId.Text());
    OnLoaded(saved);
    std::erase_if(loaded, [this](const Row& row) { return !IsListed(row.loaded); });

    std::vector<Row> added = KeepTyped(loaded, made);
    const bool wasSaved = std::exchange(m_mayBeSaved, false) && made == Change::None && DropSaved(added, loaded);
    m_rows = std::move(loaded);
    for (Row& row : added) {
        BeginNew(row.record);  // somebody else may have taken its code
        m_rows.push_back(std::move(row));
    }
    m_isLoaded = true;
    ShowAll();
    const char* const done = made == Change::Save || (wasSaved && !HasUnsaved()) ? m_look.saved
                             : made == Change::Delete                            ? m_look.deleted
                                                                                 : "";
    if (*done) Mention(done);
}

// The store learns of the new list by itself: the window may have closed meanwhile.
std::function<void()> EditedListDialog::WhenSent() const {
    const auto keep = [rows = m_look.rows, keep = m_look.keep, userId = CString(m_user.userId.Text())](const auto& blocks) {
        std::vector<KeptRow> all;
        for (const TrRow& row : AllRows(blocks, rows)) all.emplace_back(rows.rowLength, row);
        Records saved;
        for (const KeptRow& row : all) saved.push_back(&row);
        keep(saved, true, userId);
    };
    return [keep, request = ListRequest(), next = m_look.next, userId = CString(m_user.userId.Text())] {
        const auto list = std::make_shared<WholeList>();
        list->Ask(request, next, userId, [list, keep](const std::vector<TrReply>* blocks, const CString&) {
            if (blocks) keep(*blocks);
        });
    };
}

// Whether the row still has to be saved: after a change those that it left out, without one all that were typed or chosen.
bool EditedListDialog::IsOpen(const Row& row, Change made) const {
    if (made == Change::None) return row.isChosen || IsTyped(row);
    return !row.isChosen && IsTyped(row) && (!row.isNew || m_look.keepsNew);
}

EditedListDialog::Row* EditedListDialog::RowLike(const Row& row, std::vector<Row>& rows) const {
    const CString key = row.loaded.Text(m_look.key);
    const auto same =
        std::ranges::find_if(rows, [&](const Row& each) { return !each.isNew && SameKey(each.loaded.Text(m_look.key), key); });
    return same == rows.end() ? nullptr : &*same;
}

// Puts what is typed and unsaved into the loaded rows, and returns the new rows. What somebody has deleted isn't made again.
std::vector<EditedListDialog::Row> EditedListDialog::KeepTyped(std::vector<Row>& loaded, Change made) {
    std::vector<Field> fields;
    for (const auto& [column, field] : m_look.texts) fields.push_back(field);
    std::vector<Row> added;
    bool isDeleted = false;
    for (const Row& before : m_rows) {
        if (!IsOpen(before, made)) continue;
        Row* const now = before.isNew ? nullptr : RowLike(before, loaded);
        if (now) {
            now->record = Merged(before.record, before.loaded, now->loaded, fields);
            now->isChosen = before.isChosen;
        } else if (before.isNew) {
            added.push_back(before);
        } else {
            isDeleted = true;
        }
    }
    if (isDeleted) Mention("다른 사용자가 삭제한 항목은 저장되지 않습니다.");
    return added;
}

// The first of several requests may have brought new rows to the server before another was refused.
bool EditedListDialog::DropSaved(std::vector<Row>& added, const std::vector<Row>& loaded) const {
    std::vector<Row> known = m_rows;
    const std::size_t before = added.size();
    for (const Row& row : loaded) {
        if (RowLike(row, known)) continue;
        const auto isSame = [&](const Row& typed) {
            return std::ranges::all_of(
                m_look.texts, [&](const auto& text) { return typed.record.Text(text.second) == row.record.Text(text.second); });
        };
        if (const auto same = std::ranges::find_if(added, isSame); same != added.end()) added.erase(same);
    }
    return added.size() < before;
}
