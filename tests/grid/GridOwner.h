#pragma once

#include "grid/exports/names.h"
#include "tests/support/messages.h"

#include <ostream>
#include <vector>

struct Told {
    UINT message;
    int first;  // the halves of lParam
    int second;
    bool operator==(const Told&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Told& told);

// A window around a grid of thirty rows and four columns, 400 by 230 pixels. It writes down what the grid tells it.
class GridOwner : public CWnd {
public:
    static constexpr int gridId = 77, rows = 30, columns = 4;

    GridOwner();
    ~GridOwner() override;
    operator CWnd*() const { return m_grid; }

    CWnd* Combo() const { return m_grid->GetDlgItem(13002); }  // over a cell
    std::vector<Told> Take();                                  // since the last time
    std::string Text(int row, int col) const;
    std::string Column(int col, int count) const;  // the texts of its first rows
    COLORREF Pixel(int x, int y);                  // as painted now
    CPoint CellCentre(int row, int position) const;
    CPoint HeadCentre(int position) const;

    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;

private:
    CWnd* m_grid;
    std::vector<Told> m_told;
};
