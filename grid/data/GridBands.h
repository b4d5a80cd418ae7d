#pragma once

#include "platform/types.h"

#include <algorithm>

// Rows alternate between two colours, a few at a time. The offset moves along when rows come or go at the top, so that the others
// keep their colour.
class GridBands {
public:
    COLORREF first = CLR_NONE;
    COLORREF second = CLR_NONE;

    int Period() const { return m_period; }
    void SetPeriod(int rows) {
        m_period = std::max(rows, 1);
        m_offset %= 2 * m_period;
    }
    bool IsSecond(int row) const { return (m_offset + row) / m_period % 2 != 0; }
    int LineOf(int row) const { return row % m_period + 1; }  // counted from 1

    void RowCame() { m_offset = (m_offset + 2 * m_period - 1) % (2 * m_period); }
    void RowWent() { m_offset = (m_offset + 1) % (2 * m_period); }
    void Restart() { m_offset = 0; }

private:
    int m_period = 1;
    int m_offset = 0;
};
