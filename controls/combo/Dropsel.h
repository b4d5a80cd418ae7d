#pragma once

#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

// Drop-down choosers: a list of items, a date field with a calendar, a date that steps by days.
// A combo comes without a window: it gets one by subclassing a dialog item or by Create. It tells its owner what happens by
// messages.

enum DropselKind { ComboList, ComboDate, ComboDayStep };

// To the owner. wParam is the control's id.
constexpr UINT WM_COMBO_ENTER = 0x8982;
constexpr UINT WM_COMBO_FULL = 0x8983;
constexpr UINT WM_COMBO_TEXTCHANGE = 0x8984;
constexpr UINT WM_COMBO_DROPDOWN = 0x8985;
constexpr UINT WM_COMBO_CLOSEUP = 0x8986;
constexpr UINT WM_COMBO_SELECT = 0x8987;  // lParam: const char*, the item's text or yyyymmdd, valid during the call

PELTA_EXPORT CWnd* CreateDropselCtrl(CWnd* owner, int kind, const char* mask);
PELTA_EXPORT int DestroyDropselCtrl(CWnd* ctrl);

PELTA_EXPORT void ComboSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
PELTA_EXPORT void ComboSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face
PELTA_EXPORT int ComboSetFontBold(CWnd* ctrl, int bold);
PELTA_EXPORT void ComboSetMonthTextColor(CWnd* ctrl, COLORREF colour);
PELTA_EXPORT void ComboSetActiveWindow(CWnd* ctrl, int active);  // 0: looks disabled
PELTA_EXPORT int ComboGetActiveWindow(CWnd* ctrl);
PELTA_EXPORT int ComboEnableWindow(CWnd* ctrl, int enable);
PELTA_EXPORT int ComboSetViewRowCount(CWnd* ctrl, int rows);
PELTA_EXPORT int ComboSetDroppedWidth(CWnd* ctrl, int percent);

// What may be typed.
PELTA_EXPORT void ComboSetEnableEdit(CWnd* ctrl, int enable);
PELTA_EXPORT void ComboSetMaskedFormat(CWnd* ctrl, const char* mask);
PELTA_EXPORT void ComboSetNumberUnit(CWnd* ctrl, int digits, int decimals);
PELTA_EXPORT void ComboSetInputMinus(CWnd* ctrl, int allow);
PELTA_EXPORT int ComboSetLimitText(CWnd* ctrl, int chars);

// Items: a visible text, a hidden code, and a second hidden value that is also the item's tip.
PELTA_EXPORT void ComboAddString(CWnd* ctrl, const char* text, const char* code, const char* code2);
PELTA_EXPORT void ComboInsertString(CWnd* ctrl, int index, const char* text, const char* code, const char* code2);
PELTA_EXPORT void ComboDeleteString(CWnd* ctrl, int index);
PELTA_EXPORT void ComboResetContent(CWnd* ctrl);
PELTA_EXPORT int ComboGetCount(CWnd* ctrl);
PELTA_EXPORT int ComboFindString(CWnd* ctrl, int column, const char* text, int start);  // column: 0 text, 1 code, 2 second
PELTA_EXPORT int ComboFindCode(CWnd* ctrl, const char* code);  // whatever zeros it begins with; -1: none has it
PELTA_EXPORT void ComboGetSelData(CWnd* ctrl, CString* out, int index);
PELTA_EXPORT void ComboGetSelHideData(CWnd* ctrl, CString* out, int index);
PELTA_EXPORT void ComboGetSelHideData2(CWnd* ctrl, CString* out, int index);
PELTA_EXPORT void ComboSettingGroup(int mode, CWnd* ctrl);  // the user's customer groups; mode 1: "all" before them

// The choice.
PELTA_EXPORT int ComboSetCurSel(CWnd* ctrl, int index);
PELTA_EXPORT int ComboGetCurSel(CWnd* ctrl);
PELTA_EXPORT int ComboGetPrevSel(CWnd* ctrl);
PELTA_EXPORT int ComboIsComboSelect(CWnd* ctrl);
PELTA_EXPORT void ComboGetCurData(CWnd* ctrl, CString* out);  // 75 blanks when there is none
PELTA_EXPORT void ComboGetCurHideData(CWnd* ctrl, CString* out);

PELTA_EXPORT void ComboSetWindowText(CWnd* ctrl, const char* text);
PELTA_EXPORT void ComboGetWindowText(CWnd* ctrl, CString* out);
PELTA_EXPORT void ComboSetWindowTextFormal(CWnd* ctrl, const char* text);  // put into the mask
PELTA_EXPORT void ComboGetWindowTextFormal(CWnd* ctrl, CString* out);      // without the mask: yyyymmdd
PELTA_EXPORT void ComboSetMoveMonthText(CWnd* ctrl, const char* yyyymmdd);
