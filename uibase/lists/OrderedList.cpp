#include "uibase/lists/OrderedList.h"

#include "uibase/lists/listeditems.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace {

constexpr int numberColumn = 1, firstText = 2;

CString Digits(const CString& text) {
    CString digits;
    for (int i = 0; i < text.GetLength(); ++i)
        if (std::isdigit(static_cast<unsigned char>(text[i]))) digits += text[i];
    return digits;
}

}  // namespace

GridForm OrderedList::Form(std::vector<GridColumn> shown, int numberRate, int buttonRate) {
    std::vector<GridColumn> columns = {{.rate = 6, .kind = ColumnKind::Check, .ticksAll = true},
                                       {.head = "순번", .rate = numberRate, .kind = ColumnKind::Edit, .longest = 2}};
    columns.insert(columns.end(), shown.begin(), shown.end());
    for (const char* head : {"순서 설정", "", "삭제"})
        columns.push_back({.head = head, .rate = buttonRate, .kind = ColumnKind::FlatButton});
    columns.back().rate += 3;
    return {.columns = std::move(columns), .rows = 18, .frame = AllLines, .headBack = RGB(229, 243, 247)};
}

void OrderedList::ShowIn(CGridworkMng& grid, int most, TextsOf textsOf) {
    m_grid = &grid;
    m_most = most;
    m_textsOf = std::move(textsOf);
    GridworkSetHeadCellMerge(grid, 0, 0, grid.ColumnCount() - 3, grid.ColumnCount() - 2);
}

void OrderedList::Load(const std::vector<Place>& saved) {
    m_places.clear();
    std::vector<int> homeless;
    for (const Place& place : saved) {
        const auto index = static_cast<std::size_t>(place.number - 1);
        const bool fits = place.number >= 1 && place.number <= m_most;
        if (fits && index >= m_places.size()) m_places.resize(index + 1);
        if (fits && m_places[index].item == none)
            m_places[index].item = place.item;
        else
            homeless.push_back(place.item);
    }
    for (const int item : homeless) {
        const auto free = std::ranges::find(m_places, none, &Place::item);
        (free == m_places.end() ? m_places.emplace_back() : *free).item = item;
    }
    NumberPlaces();
    Show();
}

void OrderedList::Change(const std::function<void()>& change) {
    ReadTicks();
    change();
    Show();
}

void OrderedList::NumberPlaces() {
    for (int row = 0; row < Count(); ++row) m_places[row].number = row + 1;
}

void OrderedList::Renumber() {
    Change([this] { NumberPlaces(); });
}

void OrderedList::Add(const std::vector<int>& items) {
    Change([&] {
        for (const int item : items) m_places.push_back({.item = item});
        NumberPlaces();
    });
}

std::vector<int> OrderedList::RemoveWhere(const std::function<bool(const Place&)>& goes) {
    std::vector<int> removed;
    Change([&] {
        for (const Place& place : m_places)
            if (goes(place)) removed.push_back(place.item);
        std::erase_if(m_places, goes);
        if (!removed.empty()) NumberPlaces();
    });
    return removed;
}

std::vector<int> OrderedList::RemoveTicked() {
    GridworkSetHeadCheckBox(*m_grid, 0, 0, 0);
    return RemoveWhere([](const Place& place) { return place.ticked; });
}

std::vector<int> OrderedList::Remove(int row) {
    if (row < 0 || row >= Count()) return {};
    const int number = m_places[row].number;
    return RemoveWhere([number](const Place& place) { return place.number == number; });
}

void OrderedList::Exchange(int row, int other) {
    if (std::min(row, other) < 0 || std::max(row, other) >= Count()) return;
    Change([&] {
        Place &here = m_places[row], &there = m_places[other];
        std::swap(here, there);
        std::swap(here.number, there.number);
    });
}

std::vector<int> OrderedList::OnCell(GridCell cell) {
    const int up = m_grid->ColumnCount() - 3;
    if (cell.column == up) Exchange(cell.row, cell.row - 1);
    if (cell.column == up + 1) Exchange(cell.row, cell.row + 1);
    return cell.column == up + 2 ? Remove(cell.row) : std::vector<int>();
}

void OrderedList::OnHead(GridCell head) {
    if (head.column != 0) FollowSort();
}

void OrderedList::OnNumberTyped(GridCell cell) {
    if (cell.column != numberColumn || cell.row < 0 || cell.row >= Count()) return;
    const CString typed = Digits(m_grid->GetItemData(cell.row, numberColumn));
    if (typed.IsEmpty() || std::atoi(typed) == m_places[cell.row].number) return Show();
    Change([&] {
        const Place moved = m_places[cell.row];
        m_places.erase(m_places.begin() + cell.row);
        m_places.insert(m_places.begin() + std::clamp(std::atoi(typed) - 1, 0, Count()), moved);
        NumberPlaces();
    });
}

void OrderedList::ReadTicks() {
    for (int row = 0; row < std::min(Count(), GridworkGetRowCount(*m_grid)); ++row)
        m_places[row].ticked = GridworkGetBodyIsChecked(*m_grid, row, 0) != 0;
}

void OrderedList::FollowSort() {
    std::vector<Place> sorted;
    for (int row = 0; row < Count(); ++row) sorted.push_back(m_places[ListedItem(*m_grid, row)]);
    m_places = std::move(sorted);
    Change([] {});
}

// Writes into the rows that are there, so that the focus and the scrolling stay.
void OrderedList::Show() {
    const int rows = GridworkGetRowCount(*m_grid);
    if (rows > Count()) GridworkDeleteItem(*m_grid, Count(), rows - Count(), 0);
    for (int row = rows; row < Count(); ++row) AddListedItem(*m_grid, row, {});
    for (int row = 0; row < Count(); ++row) ShowPlace(row);
    m_grid->Redraw();
}

void OrderedList::ShowPlace(int row) {
    const Place& place = m_places[row];
    const int buttons = m_grid->ColumnCount() - 3;
    std::vector<CString> texts = place.item == none ? std::vector<CString>() : m_textsOf(place.item);
    texts.resize(static_cast<std::size_t>(buttons - firstText));
    for (const char* button : {"▲", "▼", "삭제"}) texts.push_back(button);

    GridworkSetBodyHideItem(*m_grid, row, CString::Formatted("%d", row));
    GridworkSetBodyCheckBox(*m_grid, row, 0, place.ticked, 0);
    GridworkSetBodyText(*m_grid, row, numberColumn, CString::Formatted("%d", place.number), -1, 0);
    for (int i = 0; i < static_cast<int>(texts.size()); ++i) GridworkSetBodyText(*m_grid, row, firstText + i, texts[i], -1, 0);
}
