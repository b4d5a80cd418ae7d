/*
 * Gives the grid its window: the message table routes painting, sizing, keys, mouse and edit
 * events to handlers, which pass the work on to layout, editor, m_mouse and the painter. Drawing
 * is deferred: RepaintAll and RedrawCell mark areas as invalid, and OnPaint draws them through
 * GridPainter. While drawStopped is set, RepaintAll marks nothing, and SetDrawStop(false) catches
 * up with a new layout. m_isDrawn tells ScrollArea whether pixels on the screen may be moved
 * instead of drawn again.
 */
#include "grid/CGridworkCtrl.h"

#include "controls/combo/Dropsel.h"
#include "drawing/gdi/Paintkit.h"
#include "grid/painting/colours.h"

#include <cstdlib>
#include <utility>

CGridworkCtrl::CGridworkCtrl(CWnd* owner, int headRows, int columns)
    : CESControlBase(owner),
      CGridworkBase(headRows, columns, ESGDIGetColor(CellText)),
      editor(*this),
      resizer(*this),
      mover(*this),
      dragger(*this),
      m_mouse(*this) {
    look.TakeTableColours();
}

CGridworkCtrl::~CGridworkCtrl() {
    // The window goes here, while the members still exist: messages sent on its way out pass
    // through WindowProc, which uses m_mouse.
    DestroyWindow();
}

const MessageTable& CGridworkCtrl::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_PAINT, &CGridworkCtrl::OnPaint)
                                          .On(WM_ERASEBKGND, &CGridworkCtrl::OnEraseBkgnd)
                                          .On(WM_SIZE, &CGridworkCtrl::OnSize)
                                          .On(WM_CONTROL_RESIZE, &CGridworkCtrl::OnControlResize)
                                          .On(WM_CONTROL_REPAINT, &CGridworkCtrl::OnControlRepaint)
                                          .On(WM_SETCURSOR, &CGridworkCtrl::OnSetCursor)

                                          .On(WM_VSCROLL, &CGridworkCtrl::OnVScroll)
                                          .On(WM_HSCROLL, &CGridworkCtrl::OnHScroll)
                                          .On(WM_MOUSEWHEEL, &CGridworkCtrl::OnMouseWheel)
                                          .On(WM_GETDLGCODE, &CGridworkCtrl::OnGetDlgCode)
                                          .On(WM_SETFOCUS, &CGridworkCtrl::OnSetFocus)
                                          .On(WM_KILLFOCUS, &CGridworkCtrl::OnKillFocus)
                                          .On(WM_KEYDOWN, &CGridworkCtrl::OnKeyDown)

                                          .On(WM_LBUTTONDOWN, &CGridworkCtrl::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CGridworkCtrl::OnLButtonUp)
                                          .On(WM_LBUTTONDBLCLK, &CGridworkCtrl::OnLButtonDblClk)
                                          .On(WM_RBUTTONDOWN, &CGridworkCtrl::OnRButtonDown)
                                          .On(WM_MOUSEMOVE, &CGridworkCtrl::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CGridworkCtrl::OnMouseLeave)
                                          .On(WM_TIMER, &CGridworkCtrl::OnTimer)

                                          .On(WM_GRIDEDIT_COMMIT, &CGridworkCtrl::OnEditCommit)
                                          .On(WM_GRIDEDIT_CANCEL, &CGridworkCtrl::OnEditCancel)
                                          .On(WM_GRIDEDIT_KILLFOCUS, &CGridworkCtrl::OnEditCommit)
                                          .On(WM_EDIT_KEYDOWN, &CGridworkCtrl::OnEditKey)
                                          .On(WM_COMBO_SELECT, &CGridworkCtrl::OnComboSelect)
                                          .On(WM_COMBO_CLOSEUP, &CGridworkCtrl::OnComboCloseUp)
                                          .On(WM_FIELD_KILLFOCUS, &CGridworkCtrl::OnComboKillFocus)

                                          .On(WM_DRAG_DROP, &CGridworkCtrl::OnDragDrop);
    return table;
}

BOOL CGridworkCtrl::Create(const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    // WS_CLIPCHILDREN keeps the grid's painting off its child windows.
    if (!CWnd::Create(className, text, style | WS_CLIPCHILDREN, rect, parent, id)) return FALSE;
    if (m_owner) SaveLayoutRatio(this, m_owner);
    return TRUE;
}

void CGridworkCtrl::StartGrid() {
    layout.Start();
    layout.CalcRowMetrics(layout.metrics.Page() == 0);
    if (layout.metrics.fixed) layout.LayoutColumnsFixed(true);
    SetDrawStop(false);
}

// Stopping before many changes saves the repainting for each of them; ending the stop brings one
// LayOutAgain for all.
void CGridworkCtrl::SetDrawStop(bool stop) {
    drawStopped = stop;
    if (!stop) LayOutAgain();
}

void CGridworkCtrl::LayOutAgain() {
    if (drawStopped) return;
    layout.Start();
    layout.LayoutColumns();
    if (layout.metrics.fixed) layout.UpdateScrollBars(true);
    RepaintAll();
}

void CGridworkCtrl::WidenColumn(CInfoColFormat& column, int pixels) {
    // Narrowing takes the offset back by as much: 100 with -30 pixels gives 70, while widening
    // leaves it at 100.
    const int offset = layout.Offset() + std::min(pixels, 0);
    column.width += pixels;
    data.columns.PlaceColumns();
    // A scroll bar that comes or goes changes the client area and sends WM_SIZE at once; the flag
    // keeps OnSize from laying out the columns in the middle of this.
    m_sizeRelayout = false;
    layout.UpdateScrollBars(false);
    m_sizeRelayout = true;
    layout.ScrollToOffset(offset);
}

void CGridworkCtrl::Enable(bool enable) {
    ModifyStyle(enable ? WS_DISABLED : 0, enable ? 0 : WS_DISABLED);
    m_enabled = look.enabled = enable;
    Invalidate();
}

int CGridworkCtrl::FontHeight() const {
    LOGFONT description;
    const CFont* font = GetDrawFont(FALSE);
    // lfHeight is negative when it gives the character height, so -12 and 12 both count as 12;
    // without a font the height is 0.
    return font && font->GetLogFont(&description) ? std::abs(description.lfHeight) : 0;
}

void CGridworkCtrl::ShowScrollRange(int bar, int last, int page) {
    // A negative page would turn into a huge unsigned number, hence the floor of 0.
    SetScrollInfo(bar, {.fMask = SIF_RANGE | SIF_PAGE, .nMax = last, .nPage = static_cast<UINT>(std::max(page, 0))});
}

void CGridworkCtrl::TellOwner(UINT message, LPARAM lParam) {
    if (m_owner && m_owner->m_hWnd) m_owner->PostMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), lParam);
}

// Sent, not posted as in TellOwner: the call waits for the owner's answer, which is 0 if there is
// no owner window.
LRESULT CGridworkCtrl::AskOwner(UINT message, LPARAM lParam) {
    return m_owner && m_owner->m_hWnd ? m_owner->SendMessage(message, static_cast<WPARAM>(GetDlgCtrlID()), lParam) : 0;
}

LRESULT CGridworkCtrl::WindowProc(UINT message, WPARAM wParam, LPARAM lParam) {
    m_mouse.Relay(message, wParam, lParam);
    return CWnd::WindowProc(message, wParam, lParam);
}

void CGridworkCtrl::RepaintAll() {
    // Comes before the early return, so the editor is updated even while drawing is stopped.
    editor.Follow();
    if (!m_hWnd || drawStopped) return;
    Invalidate(FALSE);
    m_isDrawn = true;
}

// Moves the pixels on the screen, so that just the uncovered strip needs painting. This works if
// they are up to date (m_isDrawn) and nothing has to stay in place while the rows move; otherwise
// the whole grid is repainted.
void CGridworkCtrl::ScrollArea(const CRect& area, int down) {
    const bool staysInPlace = look.lastLine || editor.IsOpen() || (touch.byKeyboard && focus.row < 0);
    if (!m_isDrawn || drawStopped || staysInPlace) return RepaintAll();
    ScrollWindow(0, down, area);
}

bool CGridworkCtrl::GetRect(const GridHit& cell, CRect& rect) const {
    return cell.headRow >= 0 ? layout.GetHeadCellRect(cell.headRow, cell.column, rect)
                             : layout.GetCellRect(cell.row, cell.column, rect);
}

void CGridworkCtrl::RedrawCell(const GridHit& cell) {
    CRect rect;
    if (!m_hWnd || !GetRect(cell, rect)) return;
    rect.InflateRect(1, 1);
    InvalidateRect(&rect, FALSE);
}

// Escape ends what is open over a cell, and only that.
BOOL CGridworkCtrl::PreTranslateMessage(MSG* message) {
    if (message->message != WM_KEYDOWN || message->wParam != VK_ESCAPE || !editor.IsOpen())
        return CWnd::PreTranslateMessage(message);
    editor.EndEdit(false);
    editor.CloseCombo();
    // TRUE ends the message here, so this Escape does not reach a dialog around the grid and close
    // it.
    return TRUE;
}

// SetFocus runs OnSetFocus before it returns, and that turns the keyboard's focus display on, so
// ShowFocus(false) has to come second.
void CGridworkCtrl::FocusByMouse() {
    SetFocus();
    ShowFocus(false);
}

void CGridworkCtrl::ShowFocus(bool show) {
    // exchange returns the former value, so the grid is repainted only when the display changes.
    if (std::exchange(touch.byKeyboard, show) != show) RepaintAll();
}

void CGridworkCtrl::OnSetFocus() {
    Default();
    ShowFocus(true);
}

void CGridworkCtrl::OnKillFocus() {
    Default();
    ShowFocus(false);
}

void CGridworkCtrl::OnPaint() {
    CPaintDC dc(this);
    GridPainter(dc, *this, look, touch, images, {GetDrawFont(FALSE), GetDrawFont(TRUE)}).DrawGrid(GetClientRect());
}

void CGridworkCtrl::OnSize() {
    editor.End();
    Default();
    if (!m_sizeRelayout) return;
    if (!layout.metrics.fixed) return layout.LayoutColumns();
    // Noted before CalcRowMetrics replaces it, as KeepLastPageFull needs the page as it was.
    const int formerPage = layout.metrics.Page();
    layout.CalcRowMetrics(false);
    layout.KeepLastPageFull(formerPage);
    layout.UpdateScrollBars(true);
    data.columns.PlaceColumns();
    layout.ScrollToOffset(layout.Offset());
}

LRESULT CGridworkCtrl::OnControlResize(WPARAM, LPARAM parentSize) {
    MoveByRatio(this, parentSize);
    return 1;
}

void CGridworkCtrl::OnControlRepaint() {
    look.TakeTableColours();
    RepaintAll();
}

LRESULT CGridworkCtrl::OnSetCursor(WPARAM, LPARAM lParam) {
    // Outside the client area, over a scroll bar for instance, or when resizing is not allowed,
    // the default handling picks the cursor.
    if (!resizer.allowed || static_cast<short>(LOWORD(lParam)) != HTCLIENT) return Default();
    CPoint pointer = GetCursorPos();
    ScreenToClient(pointer);
    SetCursor(resizer.ShowsBorderCursor(pointer) ? Cursor::SizeWE : Cursor::Arrow);
    return TRUE;
}

// K, two digits of the row, two of the column: draws the cell of the head (K 1) or of the body (K 2) again.
void CGridworkCtrl::OnTimer(UINT timer) {
    // A Windows timer repeats until it is killed, and one drawing is enough. Timer 20307 gives K
    // 2, row 3 and position 7, a body cell.
    KillTimer(timer);
    const int row = static_cast<int>(timer / 100 % 100), position = static_cast<int>(timer % 100);
    if (timer / 10'000 == 1) RedrawCell({row, -1, position});
    if (timer / 10'000 == 2) RedrawCell({-1, row, position});
    Default();
}

void CGridworkCtrl::OnDragDrop(WPARAM wParam, LPARAM lParam) {
    // lParam points to the sender's object, so the message has to be sent, not posted, for the
    // object to exist during the drop.
    dragger.Drop(*reinterpret_cast<const COleDataObject*>(lParam), CPoint(static_cast<LPARAM>(wParam)));
}
