#pragma once

#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

// Numbered pages under a long list, ten at a time. The owner fetches the rows of the page that is chosen.
// The control comes without a window: it gets one by subclassing a dialog item or by Create.

// To the control's parent, wParam its id.
constexpr UINT WM_PAGER_CLICK = 0x9751;   // sent; lParam: the control's window
constexpr UINT WM_PAGER_SELECT = 0x9752;  // sent after a click on a page or an arrow; lParam: the control's window
constexpr UINT WM_PAGER_CHANGE = 0x9753;  // posted; lParam: the first row of the new page

PELTA_EXPORT CWnd* CreateGlidebarCtrl(CWnd* owner);
PELTA_EXPORT int DestroyGlidebarCtrl(CWnd* ctrl);

PELTA_EXPORT void SliderInitSlider(CWnd* ctrl);
PELTA_EXPORT void SliderSetPageCount(CWnd* ctrl, int rowsPerPage);  // and the first page again
PELTA_EXPORT void SliderSetTotalCount(CWnd* ctrl, int totalRows);
PELTA_EXPORT int SliderGetTotalCount(CWnd* ctrl);
PELTA_EXPORT int SliderGetCurrentPage(CWnd* ctrl);  // from 0
PELTA_EXPORT int SliderGetCurrentPos(CWnd* ctrl);   // the page's first row

PELTA_EXPORT void SliderSetDrawBorder(CWnd* ctrl, int draw);
PELTA_EXPORT void SliderSetSliderBackColor(CWnd* ctrl, COLORREF normal, COLORREF selected, int redraw);
PELTA_EXPORT void SliderSetSliderTextColor(CWnd* ctrl, COLORREF normal, COLORREF selected, int redraw);
PELTA_EXPORT void SliderSetSliderOverColor(CWnd* ctrl, COLORREF colour, int redraw);
PELTA_EXPORT void SliderSetSliderBorderColor(CWnd* ctrl, COLORREF colour, int redraw);
PELTA_EXPORT void SliderSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void SliderSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
PELTA_EXPORT int SliderSetFontBold(CWnd* ctrl, int bold);
