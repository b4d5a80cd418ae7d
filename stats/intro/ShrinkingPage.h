#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A page that shows all of itself where there is less room than it would like.
class ShrinkingPage : public CESBaseDlgEx {
protected:
    using CESBaseDlgEx::CESBaseDlgEx;
    static const MessageTable& Table();
    void RememberPlaces();  // of its items, once all are there

private:
    void OnSize(UINT, int width, int height);

    CSize m_wanted;
    std::vector<std::pair<CWnd*, CRect>> m_places;
};
