/*
 * Fills one list with the targets that a source delivers and hands the ticked ones back. The
 * source comes from the TargetList, loads when the dialog opens and is fed with each server reply.
 * Saving becomes possible once the list has been filled.
 */
#include "stats/choosing/CESStatsFind.h"

#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

DialogForm CESStatsFind::Form(const char* title, int width, std::vector<GridColumn> columns) {
    // The tick column gets what the others leave: with rates of 40 and 50 it has 10. The given
    // rates must therefore stay below 100 together.
    int ticks = 100;
    for (const GridColumn& column : columns) ticks -= column.rate;
    columns.insert(columns.begin(), {.rate = ticks, .kind = ColumnKind::Check, .ticksAll = true});
    // The buttons stand around the middle: at a width of 260 they start at 53 and 135, with 10
    // between them.
    constexpr int button = 72, gap = 10;
    return {title,
            width,
            256,
            {{List, 7, 7, width - 14, 191,
              Becomes<CGridworkMng>(
                  GridForm{.columns = columns, .headBack = RGB(229, 243, 247), .emptyText = "조회할 수 있는 항목이 없습니다."})},
             {SaveButton, (width - gap) / 2 - button, 211, button, 24, Becomes<CESFlatButton>("저 장")},
             {EndButton, (width + gap) / 2, 211, button, 24, Becomes<CESFlatButton>("종 료")}}};
}

const MessageTable& CESStatsFind::Messages() const {
    using C = CESStatsFind;
    static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, &C::OnReply);
    return table;
}

CESStatsFind::CESStatsFind(const TargetList& list, TargetChoice choice)
    : ChoosingDialog(list.form, std::move(choice)), m_source(list.makeSource(*this)) {}

BOOL CESStatsFind::OnInitDialog() {
    ChoosingDialog::OnInitDialog();
    m_source->Load();
    return TRUE;
}

void CESStatsFind::OnReply(const TrReply& reply) {
    // As long as the source returns false, nothing is listed and saving isn't allowed.
    if (!m_source->Take(reply)) return;
    CGridworkMng& list = Control<CGridworkMng>(List);
    int item = 0;
    for (const ListedTarget& listed : m_source->All()) {
        AddListedItem(list, item, listed.texts);
        // Rows are added in the source's order to a list that starts empty, so the item number is
        // also the row to tick.
        GridworkSetBodyCheckBox(list, item++, 0, WasChosen(listed.target.id), 0);
    }
    list.Redraw();
    AllowSaving();
}

void CESStatsFind::Save() {
    const CGridworkMng& list = Control<CGridworkMng>(List);
    std::vector<NamedTarget> targets;
    // A row's position needn't be its index in the source, so ListedItem translates it first.
    for (const int row : TickedRows(list)) targets.push_back(m_source->All()[ListedItem(list, row)]);
    Take(targets);
}
