/*
 * Sets up the drawing state behind three kinds of device context. Client and whole-window contexts
 * share one helper and differ in the area they aim at; the paint context takes its place and clip
 * from a paint request.
 */
#include "platform/inside/paint/DrawingState.h"
#include "platform/window/CWnd.h"

namespace {

std::unique_ptr<DrawingState> On(const CWnd* window, WindowArea area) {
    auto state = std::make_unique<DrawingState>();
    state->window = window ? window->GetSafeHwnd() : nullptr;
    state->area = area;
    if (state->window) state->AimAtWindow();
    return state;
}

}  // namespace

CClientDC::CClientDC(CWnd* window) {
    m_state = On(window, WindowArea::Client);
}

CWindowDC::CWindowDC(CWnd* window) {
    m_state = On(window, WindowArea::Whole);
}

CPaintDC::CPaintDC(CWnd* window) {
    const PaintRequest request = BeginPaint(window->GetSafeHwnd());
    m_state = std::make_unique<DrawingState>();
    m_state->window = window->GetSafeHwnd();
    m_state->place = request.place;
    m_state->layout = layoutStamp;
    m_state->invalid = request.place.clip.translated(-request.place.origin);
    m_state->UpdateClip();
    m_rcPaint = RectOf(request.area);
    // This comes last, since the handler gets this very context and needs its state and clip in
    // place.
    if (request.erase) window->SendMessage(WM_ERASEBKGND, reinterpret_cast<WPARAM>(static_cast<CDC*>(this)));
}
