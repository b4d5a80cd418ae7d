#pragma once

#include "settings/window/pagesize.h"
#include "uibase/dialog/finished.h"

// A page of settings row by row: what is set stands at the left, its choices after it.
class FormRows {
public:
    explicit FormRows(int width) : m_width(width) {}

    FormRows& Row(int id, const char* name);  // begins one
    FormRows& RowBelow();                     // with more choices for the same
    FormRows& Add(int id, int width, FinishedControl control);
    FormRows& Line(int id, COLORREF colour);  // below the last row
    FormRows& Skip(int width);

    int Bottom() const { return m_y + m_rowHeight; }
    std::vector<FormControl> controls;

private:
    static constexpr int left = 10, names = 92, choices = 112, height = 15, gap = 4;

    const int m_width;
    const int m_rowHeight = IsLowScreen() ? 16 : 19, m_lineHeight = IsLowScreen() ? 4 : 6;
    int m_x = choices, m_y = 6 - m_rowHeight;
};
