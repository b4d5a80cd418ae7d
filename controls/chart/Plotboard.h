#pragma once

#include "controls/chart/ChartData.h"
#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

// A chart of bars, stacked bars or lines, as large as its place. What doesn't fit into its width is scrolled; labels that would
// cover each other are left out, and the value under the pointer is told.
// The control comes without a window: it gets one by subclassing a dialog item.

constexpr UINT WM_CHART_SELECT = 0x9761;  // to the control's parent, wParam its id; lParam: the series clicked at, -1: none

PELTA_EXPORT CWnd* CreatePlotboardCtrl(CWnd* owner);
PELTA_EXPORT int DestroyPlotboardCtrl(CWnd* ctrl);

PELTA_EXPORT void ChartSetData(CWnd* ctrl, const ChartData& data);  // without categories or series nothing is shown
PELTA_EXPORT void ChartSetStyle(CWnd* ctrl, ChartStyle style);
PELTA_EXPORT int ChartGetSelectedSeries(CWnd* ctrl);
PELTA_EXPORT void ChartSetSeriesColor(CWnd* ctrl, int series, COLORREF colour);  // until other data are set
