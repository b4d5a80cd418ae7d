#include "commondlg/counselling/CodeList.h"

#include "common/keys.h"
#include "common/RowAt.h"
#include "transactions/counselling.h"
#include "uibase/lists/ListPlace.h"

#include <algorithm>

namespace {

CString IdOf(const TrRow& code) {
    return code.Text(counsellingcode::id);
}

}  // namespace

GridForm CodeList::Form() {
    return {.columns = {{.head = "", .rate = 7, .kind = ColumnKind::Check},
                        {.head = "정렬", .rate = 13},
                        {.head = "코드명",
                         .rate = 56,
                         .align = ColumnAlign::Left,
                         .kind = ColumnKind::Edit,
                         .longest = counsellingcode::name.width},
                        {.head = "순서", .rate = 12, .kind = ColumnKind::FlatButton},
                        {.head = "설정", .rate = 12, .kind = ColumnKind::FlatButton}},
            .rows = 12,
            .headLines = BottomLine,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine};
}

void CodeList::Show(const std::vector<TrRow>& codes) {
    const ListPlace place(m_grid);
    const std::optional<Code> chosen = ChosenCode();
    Clear();
    for (const TrRow& code : codes) {
        const CString name = code.Text(counsellingcode::name);
        m_codes.push_back({code.Text(counsellingcode::id), name, name});
        m_loaded.push_back(m_codes.back().id);
    }
    ShowAll();
    place.Restore();
    Choose(chosen ? RowOf(*chosen) : m_codes.empty() ? -1 : 0);
}

std::optional<CodeList::Code> CodeList::ChosenCode() const {
    return m_chosen < 0 ? std::nullopt : std::optional(m_codes[m_chosen]);
}

int CodeList::RowOf(const Code& code) const {
    const auto found = std::ranges::find_if(
        m_codes, [&](const Code& each) { return code.id.IsEmpty() ? each.name == code.name : SameKey(each.id, code.id); });
    return found == m_codes.end() ? -1 : static_cast<int>(found - m_codes.begin());
}

bool CodeList::IsMoved() const {
    std::vector<CString> staying = m_loaded, shown;
    std::erase_if(staying, [this](const CString& id) { return std::ranges::none_of(m_codes, HasKey(id), &Code::id); });
    for (const Code& code : m_codes)
        if (!code.id.IsEmpty()) shown.push_back(code.id);
    return !std::ranges::equal(shown, staying, SameKey);
}

bool CodeList::Merge(const std::vector<TrRow>& now) {
    const bool isMoved = IsMoved();
    const std::optional<Code> chosen = ChosenCode();
    std::vector<Code> others;
    for (const TrRow& row : now) {
        const CString id = row.Text(counsellingcode::id), name = row.Text(counsellingcode::name);
        const bool isKnown = std::ranges::any_of(m_loaded, HasKey(id));
        auto own = std::ranges::find_if(m_codes, HasKey(id), &Code::id);
        // It may be a code that was saved just now, and has no id here yet.
        if (own == m_codes.end() && !isKnown)
            own = std::ranges::find_if(m_codes, [&](const Code& code) { return code.id.IsEmpty() && code.name == name; });
        if (own == m_codes.end() && isKnown) continue;  // the user deletes it
        if (own == m_codes.end())
            others.push_back({id, name, name});
        else
            *own = {id, own->name == own->saved ? name : own->name, name};
    }
    const auto orderNow = [&](const Code& code) { return std::ranges::find_if(now, HasKey(code.id), IdOf) - now.begin(); };
    const auto gone =
        std::erase_if(m_codes, [&](const Code& code) { return !code.id.IsEmpty() && orderNow(code) == std::ssize(now); });
    std::ranges::copy(others, std::back_inserter(m_codes));
    if (!isMoved) std::ranges::stable_sort(m_codes, {}, orderNow);
    ShowAll();
    Choose(chosen ? RowOf(*chosen) : -1);
    return gone == 0;
}

void CodeList::Clear() {
    m_codes.clear();
    m_deleted.clear();
    m_loaded.clear();
    m_chosen = -1;
    m_isChanged = false;
    GridworkDeleteAllItem(m_grid);
}

void CodeList::Choose(int row) {
    m_chosen = row;
    if (row >= 0) GridworkSetBodyFocusRow(m_grid, row);
}

void CodeList::ShowAll() {
    const ListPlace place(m_grid);
    GridworkDeleteAllItem(m_grid);
    for (int row = 0; row < static_cast<int>(m_codes.size()); ++row) {
        GridworkAddBodyCheckBox(m_grid, 0, 0);
        ShowRow(row);
    }
    place.Restore();
    m_grid.Redraw();
}

void CodeList::ShowRow(int row) {
    GridworkSetBodyHideItem(m_grid, row, m_codes[row].name);  // a new one has no id
    GridworkSetBodyText(m_grid, row, Order, std::to_string(row + 1).c_str(), -1, 0);
    GridworkSetBodyText(m_grid, row, Name, m_codes[row].name, -1, 0);
    GridworkSetBodyText(m_grid, row, Up, "▲", -1, 0);
    GridworkSetBodyText(m_grid, row, Down, "▼", -1, 0);
}

void CodeList::Add() {
    if (m_codes.size() >= counsellingcode::most) {
        Refuse(CString::Formatted("코드 추가는 %d개까지만 가능합니다.", counsellingcode::most));
        return;
    }
    m_codes.emplace_back();
    m_isChanged = true;
    ShowAll();
    Choose(static_cast<int>(m_codes.size()) - 1);
    GridworkSetBodyEditFocus(m_grid, m_chosen, Name);
}

void CodeList::DeleteTicked() {
    const auto before = m_codes.size();
    for (int row = static_cast<int>(before) - 1; row >= 0; --row) {
        if (!IsTicked(row)) continue;
        const auto code = m_codes.begin() + row;
        if (!code->id.IsEmpty()) m_deleted.push_back(*code);
        m_codes.erase(code);
        if (row <= m_chosen) m_chosen = row == m_chosen ? -1 : m_chosen - 1;
    }
    if (m_codes.size() == before) return;
    m_isChanged = true;
    ShowAll();
    Choose(m_chosen < 0 && !m_codes.empty() ? 0 : m_chosen);
}

bool CodeList::IsTicked(int row) const {
    return GridworkGetBodyIsChecked(m_grid, row, Ticked);
}

std::vector<CString> CodeList::TickedIds() const {
    std::vector<CString> ids;
    for (int row = 0; row < static_cast<int>(m_codes.size()); ++row)
        if (row != m_chosen && IsTicked(row) && !m_codes[row].id.IsEmpty()) ids.push_back(m_codes[row].id);
    return ids;
}

void CodeList::ForgetGone(const std::vector<TrRow>& now) {
    std::erase_if(m_deleted, [&](const Code& code) { return std::ranges::none_of(now, HasKey(code.id), IdOf); });
}

void CodeList::RestoreDeleted() {
    if (m_deleted.empty()) return;
    const bool isMoved = IsMoved();
    const std::optional<Code> chosen = ChosenCode();
    std::ranges::move(m_deleted, std::back_inserter(m_codes));
    m_deleted.clear();
    if (!isMoved)
        std::ranges::stable_sort(
            m_codes, {}, [this](const Code& code) { return std::ranges::find_if(m_loaded, HasKey(code.id)) - m_loaded.begin(); });
    ShowAll();
    Choose(chosen ? RowOf(*chosen) : 0);
}

void CodeList::Press(GridCell cell) {
    if (cell.column != Up && cell.column != Down) return;
    const int other = cell.row + (cell.column == Up ? -1 : 1);
    if (!RowAt(m_codes, other)) return;
    std::swap(m_codes[cell.row], m_codes[other]);
    m_isChanged = true;
    ShowRow(cell.row);
    ShowRow(other);
    GridworkRedrawItems(m_grid);
    Choose(other);
}

void CodeList::TakeName(int row) {
    Code* const typed = RowAt(m_codes, row);
    if (!typed) return;
    Code& code = *typed;
    const CString name = m_grid.GetItemData(row, Name, true).Trim();
    if (name == code.name) return;
    const bool isTaken = !name.IsEmpty() && std::ranges::find(m_codes, name, &Code::name) != m_codes.end();
    code.name = isTaken ? CString() : name;
    m_isChanged = true;
    ShowRow(row);
    GridworkRedrawItems(m_grid);
    if (isTaken) Refuse("[" + name + "] 와 같은 코드명이 존재합니다.");
}

bool CodeList::AllAreNamed() const {
    return std::ranges::none_of(m_codes, [](const Code& code) { return code.name.IsEmpty(); });
}

CString CodeList::ChosenId() const {
    return m_chosen < 0 ? CString() : m_codes[m_chosen].id;
}

void CodeList::Write(TrRequest& request, const RowBlock& rows) const {
    int order = 0;
    for (const Code& code : m_codes) {
        TrWriter row = request.AddRow(rows);
        row.Text(counsellingcode::id, code.id).Text(counsellingcode::name, code.name).Number(counsellingcode::order, ++order);
    }
}

void CodeList::WriteDeleted(TrRequest& request, const RowBlock& rows) const {
    for (const Code& code : m_deleted) request.AddRow(rows).Text(counsellingcode::id, CString(code.id).TrimLeft('0'));
}

void CodeList::Refuse(const char* why) const {
    m_window.Tell(why);
}
