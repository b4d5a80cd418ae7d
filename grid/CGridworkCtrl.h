/*
 * Joins window, control and grid in one object, with helpers for editing, resizing, moving,
 * dragging and the mouse that are built with a reference to it. The overrides of the grid's window
 * functions, which the base hands to layout, answer with real window calls. Messages come in
 * through Table; the mouse and edit handlers pass them straight on to m_mouse and editor.
 */
#pragma once

#include "controls/shared/CESControlBase.h"
#include "grid/CGridworkBase.h"
#include "grid/editing/CellEditor.h"
#include "grid/mouse/ColumnMover.h"
#include "grid/mouse/ColumnResizer.h"
#include "grid/mouse/GridMouse.h"
#include "grid/mouse/RowDragger.h"
#include "grid/painting/GridPainter.h"

// The grid's window.
class CGridworkCtrl : public CWnd, public CESControlBase, public CGridworkBase {
public:
    CGridworkCtrl(CWnd* owner, int headRows, int columns);
    ~CGridworkCtrl() override;
    BOOL Create(const char* className, const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) override;

    GridLook look;
    GridTouch touch;
    GridImages images{*this};
    // The constructor hands *this to the helpers while the grid is still being built and has no
    // window, so their own constructors must not count on one.
    CellEditor editor;
    ColumnResizer resizer;
    ColumnMover mover;
    RowDragger dragger;

    BOOL PreTranslateMessage(MSG* message) override;
    void FocusByMouse();
    void StartGrid();
    void LayOutAgain();
    void SetDrawStop(bool stop);
    void Enable(bool enable);
    void WidenColumn(CInfoColFormat& column, int pixels);

    void RepaintAll() override;
    // Makes the next ScrollArea repaint everything instead of moving outdated pixels.
    void MayHaveChanged() { m_isDrawn = false; }  // unless it is repainted, too
    void RedrawCell(const GridHit& cell);
    bool GetRect(const GridHit& cell, CRect& rect) const;
    CSize ClientSize() const override { return GetClientRect().Size(); }

    LRESULT AskOwner(UINT message, LPARAM lParam);
    // Public here though protected in the base, which lets the helpers tell the owner too.
    void TellOwner(UINT message, LPARAM lParam) override;

    static const MessageTable& Table();

protected:
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override;
    const MessageTable& Messages() const override { return Table(); }

private:
    // Concerns the grid's own window; editor.IsOpen() concerns what is open over a cell.
    bool IsOpen() const override { return m_hWnd != nullptr; }
    CSize WindowSize() const override { return GetWindowRect().Size(); }
    int FontHeight() const override;
    void ShowScrollRange(int bar, int last, int page) override;
    void ScrollArea(const CRect& area, int down) override;
    void RepaintArea(const CRect& area) override {
        if (!drawStopped) InvalidateRect(&area, FALSE);
    }
    void ShowScrollPosition(int bar, int position) override { SetScrollPos(bar, position); }

    void OnPaint();
    // Reports the background as done, since erasing it before OnPaint draws would make the grid
    // flicker.
    BOOL OnEraseBkgnd(CDC&) { return TRUE; }
    void OnSize();
    LRESULT OnControlResize(WPARAM, LPARAM parentSize);
    void OnControlRepaint();
    LRESULT OnSetCursor(WPARAM wParam, LPARAM lParam);

    void OnVScroll(int code, int);
    void OnHScroll(int code, int);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    void ScrollBy(int rows);
    void TellEnd();  // the owner, when the last page is shown
    // Without DLGC_WANTARROWS a dialog would use the arrow keys to move between its controls, and
    // OnKeyDown would not get them.
    LRESULT OnGetDlgCode() { return Default() | DLGC_WANTARROWS; }
    void OnSetFocus();
    void OnKillFocus();
    void ShowFocus(bool show);
    void OnKeyDown(UINT key);
    void MoveFocusBy(int rows);
    void ChooseCell(int from, int step);
    void PressFocus();

    void OnLButtonDown(UINT, CPoint point) { m_mouse.Press(point); }
    void OnLButtonUp(UINT, CPoint point) { m_mouse.Release(point); }
    void OnLButtonDblClk(UINT, CPoint point) { m_mouse.DoubleClick(point); }
    void OnMouseMove(UINT keys, CPoint point) { m_mouse.Move(keys, point); }
    void OnMouseLeave() { m_mouse.Leave(); }
    void OnRButtonDown(UINT, CPoint point) { m_mouse.PressRight(point); }
    void OnTimer(UINT timer);

    void OnEditCommit() { editor.EndEdit(true); }
    void OnEditCancel() { editor.EndEdit(false); }
    void OnEditKey(UINT key) { editor.OnKey(key); }
    // The text comes as a bare pointer, so it has to exist until the handler returns.
    void OnComboSelect(WPARAM, LPARAM text) { editor.OnComboSelect(reinterpret_cast<const char*>(text)); }
    void OnComboCloseUp() { editor.OnComboClosed(); }
    void OnComboKillFocus() { editor.CloseCombo(); }

    void OnDragDrop(WPARAM wParam, LPARAM lParam);

    GridMouse m_mouse;
    // False only while WidenColumn updates the scroll bars; OnSize then ends editing but leaves
    // the layout alone.
    bool m_sizeRelayout = true;
    bool m_isDrawn = false;  // true: drawn already, or about to be before anyone sees it
};
