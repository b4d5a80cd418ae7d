/*
 * Declares the list grid as plain functions, whose callers know the grid only as a CWnd*. The
 * common functions come from grid/exports.h, and those declared after it belong to this larger
 * build; the macro GRID gives them their prefix.
 */
#pragma once

#include "grid/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

#include <span>

class CFont;

// The list grid of every list window. The control comes without a window; the owner calls its Create.
PELTA_EXPORT CWnd* CreateGridworkCtrl(CWnd* owner, int headRows, int columns);
// For grids from CreateGridworkCtrl; those of the smaller build have DestroyGridliteCtrl.
PELTA_EXPORT int DestroyGridworkCtrl(CWnd* grid);

#define GRID(name) Gridwork##name
#include "grid/exports.h"

// What Gridlite lacks.
PELTA_EXPORT void GRID(SetColumnLineSpaceType)(CWnd* grid, int type);
PELTA_EXPORT void GRID(SetGridFixedHeadHeight)(CWnd* grid, int pixels);
PELTA_EXPORT void GRID(SetHeadFlatButton)(CWnd* grid, int headRow, int col);
PELTA_EXPORT void GRID(SetHeadRowBackColor)(CWnd* grid, int headRow, COLORREF back);
PELTA_EXPORT void GRID(SetBodyColMultiline)(CWnd* grid, int col, int multiline);  // cells split at "\n"
PELTA_EXPORT void GRID(SetBodyColAutoMultiline)(CWnd* grid, int col, int multiline);
PELTA_EXPORT void GRID(SetBodyFlatButton)(CWnd* grid, int col);
PELTA_EXPORT void GRID(SetBodyImageFile)(CWnd* grid, int col, const char* file);
PELTA_EXPORT int GRID(SetBodyCellToolTip)(CWnd* grid, int row, int col, const char* text);
PELTA_EXPORT void GRID(SetGridEditText)(CWnd* grid, int row, int col, const char* text);
PELTA_EXPORT void GRID(SetUseComboTabKey)(CWnd* grid, int use);
PELTA_EXPORT void GRID(SetDrawOuterLineType)(CWnd* grid, int top, int bottom, int left, int right);
PELTA_EXPORT void GRID(SetDrawBodyLastLine)(CWnd* grid, int draw);
PELTA_EXPORT void GRID(SetSortHnadling)(CWnd* grid, int col, int type, int unused);
PELTA_EXPORT void GRID(SetUseBodyDrag)(CWnd* grid, int use);
PELTA_EXPORT void GRID(SetDragColumnInof)(CWnd* grid, int dragCol, int keyCol);
PELTA_EXPORT int GRID(SetBodyDragColumn)(CWnd* grid, int col);
PELTA_EXPORT void GRID(SetDataToExcel)(CWnd* grid);
#undef GRID
