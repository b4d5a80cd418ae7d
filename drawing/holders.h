#pragma once

#include "drawing/gdi/Paintkit.h"
#include "platform/paint/CDC.h"

#include <memory>

// A pen, brush, font or bitmap for as long as this lives; then the one before is selected again.
template <class Object>
class Selected {
public:
    Selected(CDC& dc, Object* object) : m_dc(dc), m_old(dc.SelectObject(object)) {}
    ~Selected() { m_dc.SelectObject(m_old); }
    Selected(const Selected&) = delete;
    Selected& operator=(const Selected&) = delete;

private:
    CDC& m_dc;
    Object* m_old;
};

// Shared objects that find their way back by themselves.
struct GiveBack {
    void operator()(CBitmap* bitmap) const { ESGDIDeleteBitmap(bitmap); }
    void operator()(CBrush* brush) const { ESGDIDeleteBrush(brush); }
    void operator()(CFont* font) const { ESGDIDeleteFont(font); }
};
using SharedBitmap = std::unique_ptr<CBitmap, GiveBack>;
using SharedBrush = std::unique_ptr<CBrush, GiveBack>;
using SharedFont = std::unique_ptr<CFont, GiveBack>;
