#pragma once

#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

// Push buttons, check boxes and radio buttons with captions and pictures.
// A button comes without a window: it gets one by subclassing a dialog item or by Create.

// Posted to the button's parent: wParam its id, lParam its window.
constexpr UINT WM_BUTTON_PRESS = 0x9350;
constexpr UINT WM_BUTTON_RELEASE = 0x9351;
constexpr UINT WM_BUTTON_RCLICK = 0x9352;
constexpr UINT WM_BUTTON_CLICK = 0x9353;
constexpr UINT WM_BUTTON_SETFOCUS = 0x9354;
constexpr UINT WM_BUTTON_KILLFOCUS = 0x9355;

enum ClickpadStyle : short { PushButton, CheckButton, RadioButton };
enum ClickpadBorder : short { NoBorder, DarkBorder, LightBorder, RaisedBorder, BoxBorder, CheckedBoxBorder, FlatBorder };
constexpr int MarkAtRight = 2;  // a style option

PELTA_EXPORT CWnd* CreateClickpadCtrl(CWnd* owner);
PELTA_EXPORT int DestroyClickpadCtrl(CWnd* ctrl);

PELTA_EXPORT int ButtonSetButtonStyle(CWnd* ctrl, short style, int option);
PELTA_EXPORT int ButtonSetBorderStyle(CWnd* ctrl, short border);

PELTA_EXPORT int ButtonSetText(CWnd* ctrl, const char* text, int redraw);
PELTA_EXPORT CString* ButtonGetText(CWnd* ctrl, CString* out);
PELTA_EXPORT void ButtonSetAlign(CWnd* ctrl, UINT format, int exact);  // DT_...; not exact: one line, centred in height
PELTA_EXPORT int ButtonSetToolTipMsg(CWnd* ctrl, const char* text);

// base: "name" for "name_u.bmp" and its kin; direct: the pictures of the focused, normal, pressed, disabled and hovered button.
PELTA_EXPORT int ButtonSetImage(CWnd* ctrl, const char* base, int fitWindow, int redraw);
PELTA_EXPORT int ButtonSetImageDirect(CWnd* ctrl, const char* focused, const char* normal, const char* pressed,
                                      const char* disabled, const char* hovered, int redraw);
PELTA_EXPORT void ButtonRemoveImage(CWnd* ctrl);
PELTA_EXPORT int ButtonSetImageStretchType(CWnd* ctrl, int stretch);
PELTA_EXPORT int ButtonSetImageTextPosition(CWnd* ctrl, int position);

PELTA_EXPORT int ButtonSetUseDspFocus(CWnd* ctrl, int show);
PELTA_EXPORT int ButtonSetShadowText(CWnd* ctrl, int shadow);
PELTA_EXPORT int ButtonSetBtnBackColor(CWnd* ctrl, COLORREF normal, COLORREF checked, int redraw);  // -1: the colour table's
PELTA_EXPORT int ButtonSetBtnTextColor(CWnd* ctrl, COLORREF normal, COLORREF checked, int redraw);
PELTA_EXPORT COLORREF ButtonGetBtnBackColor(CWnd* ctrl);
PELTA_EXPORT int ButtonSetFlatDnBkColor(CWnd* ctrl, COLORREF colour, int mode);

PELTA_EXPORT int ButtonGetCurrentState(CWnd* ctrl);  // checked
PELTA_EXPORT int ButtonSetCurrentState(CWnd* ctrl, int checked);
PELTA_EXPORT int ButtonEnableWindow(CWnd* ctrl, int enable);
PELTA_EXPORT int IsButtonEnabled(CWnd* ctrl);

PELTA_EXPORT void ButtonSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void ButtonSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
PELTA_EXPORT int ButtonSetFontBold(CWnd* ctrl, int bold);
