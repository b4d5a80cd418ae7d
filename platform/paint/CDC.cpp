/*
 * Holds what a drawing context remembers between drawing calls: selected objects, colours, origin
 * and clip, together in m_state->now, so that SaveDC and RestoreDC can copy them as one. A context
 * is open as long as m_state exists; a closed one ignores changes and answers with null, CLR_NONE,
 * zero or something empty. Whoever changes the clip must call UpdateClip afterwards, and whoever
 * changes the bitmap AimAtBitmap.
 */
#include "platform/paint/CDC.h"

#include "platform/inside/paint/DrawingState.h"
#include "platform/window/CWnd.h"

namespace {

// Stands in for a missing clip when something is to be combined with it or cut out of it; a
// QRegion can't be unbounded.
const QRegion everywhere(-(1 << 20), -(1 << 20), 1 << 21, 1 << 21);

}  // namespace

CDC::CDC() = default;
// Defined here because unique_ptr needs the complete DrawingState to destroy it, and the header
// only declares that type.
CDC::~CDC() = default;

BOOL CDC::CreateCompatibleDC(const CDC*) {
    // An earlier state goes away, with its selections and saved settings.
    m_state = std::make_unique<DrawingState>();
    return TRUE;
}

BOOL CDC::DeleteDC() {
    const BOOL open = IsOpen();
    m_state.reset();
    return open;
}

CPen* CDC::SelectObject(CPen* pen) {
    return m_state ? m_state->now.pen.Select(pen) : nullptr;
}

CBrush* CDC::SelectObject(CBrush* brush) {
    return m_state ? m_state->now.brush.Select(brush) : nullptr;
}

CFont* CDC::SelectObject(CFont* font) {
    return m_state ? m_state->now.font.Select(font) : nullptr;
}

CBitmap* CDC::SelectObject(CBitmap* bitmap) {
    if (!m_state) return nullptr;
    CBitmap* previous = m_state->now.bitmap.Select(bitmap);
    m_state->AimAtBitmap();
    return previous;
}

int CDC::SaveDC() {
    if (!m_state) return 0;
    m_state->saved.push_back(m_state->now);
    return static_cast<int>(m_state->saved.size());
}

BOOL CDC::RestoreDC(int saved) {
    if (!m_state) return FALSE;
    const int count = static_cast<int>(m_state->saved.size());
    // Positive numbers count from the first save, negative ones back from the latest. With three
    // saved, 3 and -1 both mean index 2, and 0 fails.
    const int index = saved < 0 ? count + saved : saved - 1;
    if (index < 0 || index >= count) return FALSE;
    m_state->now = m_state->saved[index];
    // Drops the restored settings and all saved after them, so their numbers are given out again.
    m_state->saved.resize(static_cast<std::size_t>(index));
    if (m_state->window)
        m_state->UpdateClip();
    else
        m_state->AimAtBitmap();
    return TRUE;
}

COLORREF CDC::SetTextColor(COLORREF colour) {
    return m_state ? std::exchange(m_state->now.textColour, colour) : CLR_NONE;
}

COLORREF CDC::GetTextColor() const {
    return m_state ? m_state->now.textColour : CLR_NONE;
}

COLORREF CDC::SetBkColor(COLORREF colour) {
    return m_state ? std::exchange(m_state->now.backColour, colour) : CLR_NONE;
}

int CDC::SetBkMode(int mode) {
    return m_state ? std::exchange(m_state->now.backMode, mode) : 0;
}

CPoint CDC::SetViewportOrg(int x, int y) {
    const CPoint previous = GetViewportOrg();
    if (m_state) m_state->now.viewport = QPoint(x, y);
    return previous;
}

CPoint CDC::GetViewportOrg() const {
    return m_state ? CPoint(m_state->now.viewport.x(), m_state->now.viewport.y()) : CPoint();
}

int CDC::GetDeviceCaps(int what) const {
    // Only the two resolutions are answered; any other question gets 0.
    return what == LOGPIXELSX || what == LOGPIXELSY ? GetScreenDpi() : 0;
}

CRect CDC::GetClipBox() const {
    // The clip is in picture coordinates; taking the origin off gives the caller logical ones.
    return m_state ? RectOf(m_state->Clip().boundingRect().translated(-m_state->Origin())) : CRect();
}

bool CDC::RectVisible(const RECT& rect) const {
    return m_state && m_state->Clip().intersects(m_state->InPicture(rect));
}

void CDC::SelectClipRgn(const CRgn* region, int how) {
    if (!m_state) return;
    auto& clip = m_state->now.clip;
    if (!region) {
        clip.reset();
    } else {
        // The region is taken as it is, without the viewport. If there was no clip, RGN_AND gives
        // the region itself and RGN_DIFF everything but it; an unknown mode replaces the clip.
        const QRegion old = clip.value_or(everywhere), other = RegionOf(region);
        clip = how == RGN_AND    ? old & other
               : how == RGN_OR   ? old | other
               : how == RGN_XOR  ? old ^ other
               : how == RGN_DIFF ? old - other
                                 : other;
    }
    m_state->UpdateClip();
}

void CDC::IntersectClipRect(const RECT& rect) {
    if (!m_state) return;
    // The clip is stored with the viewport already added, so moving the viewport later doesn't
    // move it: with a viewport at x = 10, a rectangle from 0 to 5 is kept as 10 to 15.
    const QRegion allowed(QtRect(rect).translated(m_state->now.viewport));
    m_state->now.clip = m_state->now.clip ? *m_state->now.clip & allowed : allowed;
    m_state->UpdateClip();
}

void CDC::ExcludeClipRect(const RECT& rect) {
    if (!m_state) return;
    // Without an earlier clip there must still be something to subtract from.
    m_state->now.clip = m_state->now.clip.value_or(everywhere) - QtRect(rect).translated(m_state->now.viewport);
    m_state->UpdateClip();
}
