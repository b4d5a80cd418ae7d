#include "settings/options/FormRows.h"

FormRows& FormRows::Row(int id, const char* name) {
    RowBelow();
    controls.push_back({id, left, m_y, names, height, RightText(name)});
    return *this;
}

FormRows& FormRows::RowBelow() {
    m_x = choices;
    m_y += m_rowHeight;
    return *this;
}

FormRows& FormRows::Add(int id, int width, FinishedControl control) {
    controls.push_back({id, m_x, m_y, width, height, std::move(control)});
    return Skip(width + gap);
}

FormRows& FormRows::Skip(int width) {
    m_x += width;
    return *this;
}

FormRows& FormRows::Line(int id, COLORREF colour) {
    controls.push_back({id, left, m_y + m_rowHeight - 2, m_width - 2 * left, 2, ThinLine(colour)});
    m_y += m_lineHeight;
    return *this;
}
