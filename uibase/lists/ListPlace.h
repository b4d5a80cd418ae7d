#pragma once

#include "uibase/dialog/CGridworkMng.h"

// Where the user is in a list that is filled anew: its first row on the screen and the focused one, known by the rows' hidden
// texts.
class ListPlace {
public:
    explicit ListPlace(CGridworkMng& list);
    void Restore() const;

private:
    int RowOf(const CString& key) const;

    CGridworkMng& m_list;
    const CString m_top, m_focused;
};
