/*
 * Keeps the recipients, the rows that show them and a set of their numbers in step. A recipient's
 * index is also his row, so whatever adds or removes one must change the vector, the set and the
 * grid together.
 */
#include "phonedlg/messaging/RecipientList.h"

#include "common/RowAt.h"
#include "uibase/dialog/shown.h"

GridForm RecipientList::Form() {
    return {.columns = {{.rate = 45, .align = ColumnAlign::Left},
                        {.rate = 45},
                        {.rate = 10, .kind = ColumnKind::Picture, .picture = "grid_close"}},
            .rows = 5,
            .headRows = 0,
            .bodyLines = BottomLine,
            .frame = AllLines};
}

// The number is reduced to its plain form first, so two spellings of one number count as the same.
// The set is asked before the grid is touched, which leaves a refused recipient without a row.
// Redrawing is left to the caller.
RecipientList::Added RecipientList::Add(MessageRecipient recipient) {
    recipient.number = PlainNumber(recipient.number);
    if (recipient.number.IsEmpty()) return HasNoNumber;
    if (!m_numbers.insert(recipient.number).second) return IsListed;
    const int row = GridworkAddBodyText(*m_grid, ShownName(recipient.name), -1, 0);
    GridworkSetBodyText(*m_grid, row, 1, ShownNumber(recipient.number), -1, 0);
    m_recipients.push_back(std::move(recipient));
    return IsAdded;
}

void RecipientList::Remove(int row) {
    if (!RowAt(m_recipients, row)) return;
    const auto recipient = m_recipients.begin() + row;
    m_numbers.erase(recipient->number);
    m_recipients.erase(recipient);
    GridworkDeleteItem(*m_grid, row, 1, 1);
}

void RecipientList::Remove(const std::set<CString>& numbers) {
    // Goes from the last row up, as each removal moves the later rows: going down, with rows 1 and
    // 2 both to go, removing row 1 would make the loop skip the other.
    for (int row = Count() - 1; row >= 0; --row)
        if (numbers.contains(m_recipients[row].number)) Remove(row);
}

void RecipientList::Clear() {
    m_recipients.clear();
    m_numbers.clear();
    GridworkDeleteAllItem(*m_grid);
    Redraw();
}
