#pragma once

#include "uibase/dialog/CGridworkMng.h"

#include <functional>

// A list whose order its user chooses: each row has its number, ▲, ▼ and 삭제, and places may stay empty. The items themselves are
// the window's, in a vector; the list knows them by their index there.
class OrderedList {
public:
    static constexpr int none = -1;
    struct Place {
        int number = 0;   // from 1; differs from the row while the list is sorted by a text
        int item = none;  // an empty place
        bool ticked = false;
        bool operator==(const Place& other) const { return number == other.number && item == other.item; }
    };
    using TextsOf = std::function<std::vector<CString>(int item)>;

    static GridForm Form(std::vector<GridColumn> shown, int numberRate, int buttonRate);

    void ShowIn(CGridworkMng& grid, int most, TextsOf textsOf);
    void Load(const std::vector<Place>& saved);  // a place that is taken or past the end becomes the first free one

    const std::vector<Place>& Places() const { return m_places; }
    int Count() const { return static_cast<int>(m_places.size()); }

    // These number the places anew.
    void Add(const std::vector<int>& items);
    void AddEmpty() { Add({none}); }
    std::vector<int> RemoveTicked();
    std::vector<int> Remove(int row);
    void Renumber();

    std::vector<int> OnCell(GridCell cell);  // what its 삭제 removed
    void OnHead(GridCell head);
    void OnNumberTyped(GridCell cell);

private:
    void Change(const std::function<void()>& change);
    std::vector<int> RemoveWhere(const std::function<bool(const Place&)>& goes);
    void Exchange(int row, int other);
    void NumberPlaces();
    void ReadTicks();
    void FollowSort();
    void Show();
    void ShowPlace(int row);

    CGridworkMng* m_grid = nullptr;
    int m_most = 0;
    TextsOf m_textsOf;
    std::vector<Place> m_places;  // as the rows of the grid
};
