/*
 * Draws table cells into bitmaps on a thread of its own. The thread takes requests from its
 * message queue, draws all cells of a request into one memory bitmap and posts that bitmap, with
 * the result rectangle, to the window that asked. Ownership travels with the messages: the thread
 * deletes the request, and the window owns bitmap and rectangle once the post has succeeded. The
 * mutex is there for callers of Lock and Unlock; the drawing itself doesn't take it.
 */
#include "drawing/gdi/CESThreadDraw.h"

#include "drawing/gdi/CPaintkitApp.h"
#include "drawing/gdi/Paintkit.h"
#include "platform/paint/CDC.h"

namespace {

constexpr int sideMargin = 2, topMargin = 4;

void DrawBorder(CDC& dc, const CellBorder& border) {
    const RECT& r = border.rect;
    // Clockwise and closed, so that the two points from corners + 0, 1, 2 and 3 are the top,
    // right, bottom and left side.
    const POINT corners[] = {{r.left, r.top}, {r.right, r.top}, {r.right, r.bottom}, {r.left, r.bottom}, {r.left, r.top}};
    const bool oneColour = border.top == border.left && border.top == border.right && border.top == border.bottom;
    const auto line = [&](COLORREF colour, int width, const POINT* points, int count) {
        if (colour == CLR_NONE) return;
        CPen pen(PS_SOLID, width, colour);
        CPen* old = dc.SelectObject(&pen);
        dc.Polyline(points, count);
        // The pen is destroyed when this call ends, so it must be out of the dc by then.
        dc.SelectObject(old);
    };
    if (oneColour && border.fill && border.top != CLR_NONE) dc.FillSolidRect(r, border.top);
    // Four sides alike are drawn in one go and 1 pixel wide; border.width counts only when the
    // colours differ.
    if (oneColour) return line(border.top, 1, corners, 5);
    line(border.top, border.width, corners, 2);
    line(border.right, border.width, corners + 1, 2);
    line(border.bottom, border.width, corners + 2, 2);
    line(border.left, border.width, corners + 3, 2);
}

void DrawCell(CDC& dc, const _tagCellInfo& cell, const CRect& area) {
    dc.FillSolidRect(area, cell.background);
    for (const CellBorder& border : cell.borders) DrawBorder(dc, border);

    // A cell without a font is drawn in the one the dc already has.
    CFont* old = cell.font ? dc.SelectObject(cell.font) : nullptr;
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(cell.textColour);
    CRect text(area.left + sideMargin, area.top + topMargin, area.right - sideMargin, area.bottom);
    dc.DrawText(cell.text, &text, cell.format);
    if (cell.font) dc.SelectObject(old);
}

void Answer(const CellDrawRequest& request) {
    const CRect area = request.source;
    CDC dc;
    dc.CreateCompatibleDC(nullptr);
    auto bitmap = std::make_unique<CBitmap>();
    bitmap->CreateCompatibleBitmap(&dc, area.Width(), area.Height());
    CBitmap* old = dc.SelectObject(bitmap.get());
    // Cells keep the coordinates of the source rectangle: if that begins at x = 100, a cell at 120
    // lands at 20 in the bitmap.
    dc.SetViewportOrg(-area.left, -area.top);
    for (const _tagCellInfo& cell : request.cells) DrawCell(dc, cell, area);
    // The bitmap must leave this dc before another thread gets it.
    dc.SelectObject(old);

    auto result = std::make_unique<RECT>(request.result);
    // When the post fails, both holders still own their objects and delete them on return.
    if (!PostMessage(request.window, WM_CELLDRAW_DONE, reinterpret_cast<WPARAM>(result.get()),
                     reinterpret_cast<LPARAM>(bitmap.get())))
        return;
    // The window may already have deleted both by now; release only lets go of the pointers and
    // doesn't touch what they point to.
    result.release();
    bitmap.release();
}

void AnswerRequests() {
    // The thread's function ends when GetMessage answers false.
    for (MSG message; GetMessage(&message);) {
        if (message.message != WM_CELLDRAW_REQUEST) continue;
        const std::unique_ptr<CellDrawRequest> request(reinterpret_cast<CellDrawRequest*>(message.lParam));
        Answer(*request);
    }
}

}  // namespace

// Once started, the same thread is returned for every target until Stop; the target only goes into
// the mutex's name.
CWinThread* CESThreadDraw::Start(const CWnd* target) {
    if (!m_thread) {
        m_mutex.emplace(CString::Formatted("ESTHREAD_DRAW_%p", static_cast<const void*>(target)));
        m_thread = std::make_unique<CWinThread>(AnswerRequests);
    }
    return m_thread.get();
}

// From here on Lock and Unlock answer 0, until the next Start.
void CESThreadDraw::Stop() {
    m_thread.reset();
    m_mutex.reset();
}

int CESThreadDraw::Lock() {
    if (!m_mutex) return FALSE;
    m_mutex->Lock();
    return TRUE;
}

int CESThreadDraw::Unlock() {
    if (!m_mutex) return FALSE;
    m_mutex->Unlock();
    return TRUE;
}

CWinThread* ESThreadDrawStart(CWnd* target) {
    return CPaintkitApp::App().drawThread.Start(target);
}

int ESLockDrawThread() {
    return CPaintkitApp::App().drawThread.Lock();
}

int ESUnlockDrawThread() {
    return CPaintkitApp::App().drawThread.Unlock();
}
