/*
 * Starts, lays out and repaints the grid, and sets its fonts, colours and lines. The calls pass
 * their values to the control or store them in its look and its colour bands. Most of the colour
 * and line setters ask for no repaint, so a caller that changes them on a visible grid follows
 * with RedrawItems. Font changes recalculate the row metrics straight away.
 */
#include "grid/exports/grid.h"

void GRID(SetGridRowColumn)(CWnd* grid, int headRows, int columns) {
    // An open editor is ended first, while the columns it was opened on are still in place.
    Of(grid).editor.End();
    Of(grid).SetColumnCount(headRows, columns);
}

void GRID(StartGridCtrl)(CWnd* grid) {
    Of(grid).StartGrid();
}

void GRID(ReCalcGridCtrl)(CWnd* grid) {
    Of(grid).LayOutAgain();
}

void GRID(RedrawItems)(CWnd* grid) {
    Of(grid).layout.UpdateScrollBars(true);
    Of(grid).RepaintAll();
}

void GRID(SetGridDrawStop)(CWnd* grid, int stop) {
    Of(grid).SetDrawStop(stop != 0);
}

void GRID(SetEnableGrid)(CWnd* grid, int enable) {
    Of(grid).Enable(enable != 0);
}

void GRID(SetEmptyText)(CWnd* grid, const char* text) {
    // The same text again changes nothing, so it costs no repaint.
    if (Of(grid).look.emptyText == text) return;
    Of(grid).look.emptyText = text;
    Of(grid).RepaintAll();
}

void GRID(SetFocus)(CWnd* grid) {
    grid->SetFocus();
}

void GRID(SetControlFont)(CWnd* grid, int points, const char* face) {
    Of(grid).SetControlFonts(grid, points, face);
    // Row metrics worked out with the earlier font no longer hold, so this has to follow the font
    // change.
    Of(grid).layout.CalcRowMetrics(true);
}

void GRID(SetParentFont)(CWnd* grid, CFont** normal, CFont** bold) {
    Of(grid).SetParentFonts(normal, bold);
    Of(grid).layout.CalcRowMetrics(true);
}

// Colours and lines

void GRID(SetBodyBackColor)(CWnd* grid, short period, COLORREF first, COLORREF second) {
    GridBands& bands = Of(grid).data.bands;
    bands.SetPeriod(period);
    bands.first = first;
    bands.second = second;
}

void GRID(SetBodyLineColor)(CWnd* grid, COLORREF colour) {
    Of(grid).look.line = colour;
}

void GRID(SetBodyFixLineColor)(CWnd* grid, COLORREF colour) {
    Of(grid).look.fixedLine = colour;
}

void GRID(SetBodyBoldLine)(CWnd* grid, short everyN) {
    Of(grid).look.boldEvery = everyN;
}

void GRID(SetFocusColor)(CWnd* grid, COLORREF colour) {
    Of(grid).look.focus = colour;
}

void GRID(SetFocusDraw)(CWnd* grid, int draw) {
    Of(grid).look.drawsFocus = draw != 0;
}

void GRID(SetDrawOuterLine)(CWnd* grid, int draw) {
    Of(grid).look.drawsOuterLine = draw != 0;
}

void GRID(SetOuterLineColor)(CWnd* grid, COLORREF colour) {
    Of(grid).look.outerLine = colour;
    // Giving the line a colour also shows it, even if it was switched off before.
    Of(grid).look.drawsOuterLine = true;
}

void GRID(SetGridBackGroudColor)(CWnd* grid, COLORREF colour) {
    Of(grid).look.back = colour;
}

// Owners still ask for these; the grid's look has no use for them.
void GRID(SetAutoUpdateColor)(CWnd*, COLORREF) {}
void GRID(SetBodyFixedBackColor)(CWnd*, COLORREF, COLORREF) {}
void GRID(SetHead3dDraw)(CWnd*, int) {}
