#pragma once

#include "controls/shared/notifications.h"
#include "platform/export.h"
#include "platform/window/CWnd.h"

// Text fields: plain, masked, number, password and multi-line ones, with small buttons.
// A field comes without a window: it gets one by subclassing a dialog item or by Create. It tells its owner what happens by
// messages.

enum TypefieldKind { FieldPlain, FieldPassword, FieldSearchSpin, FieldSpin, FieldNumberSearch };

PELTA_EXPORT CWnd* CreateTypefieldCtrl(CWnd* owner, int kind, int editStyle);
PELTA_EXPORT int DestroyTypefieldCtrl(CWnd* ctrl);

PELTA_EXPORT void EditSetParentFont(CWnd* ctrl, CFont** normal, CFont** bold);
PELTA_EXPORT void EditSetControlFont(CWnd* ctrl, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void EditSetFontBold(CWnd* ctrl, int bold);
PELTA_EXPORT void EditSetEditColor(CWnd* ctrl, COLORREF text, COLORREF back);  // -1: black on white
PELTA_EXPORT void EditSetDrawBorder(CWnd* ctrl, int draw);
PELTA_EXPORT void EditSetInitailText(CWnd* ctrl, const char* hint);

// What may be typed. The calls of this block leave a multi-line field as it is.
PELTA_EXPORT void EditSetMaskedFormat(CWnd* ctrl, const char* mask);
PELTA_EXPORT void EditSetNumberUnit(CWnd* ctrl, int digits, int decimals);
PELTA_EXPORT void EditSetInputMinus(CWnd* ctrl, int allow);
PELTA_EXPORT void EditSetModifyStyle(CWnd* ctrl, DWORD remove, DWORD add);
PELTA_EXPORT void EditAddValidChar(CWnd* ctrl, unsigned ch);
PELTA_EXPORT void EditRemoveValidChar(CWnd* ctrl);

PELTA_EXPORT int EditSetLimitText(CWnd* ctrl, int chars);
PELTA_EXPORT void EditEnableInput(CWnd* ctrl, int enable);
PELTA_EXPORT int EditSetReadOnly(CWnd* ctrl, int readOnly);
PELTA_EXPORT void EditSetEnableEdit(CWnd* ctrl, int enable);
PELTA_EXPORT int EditGetEnableEdit(CWnd* ctrl);

PELTA_EXPORT void EditSetWindowText(CWnd* ctrl, const char* text, int plain);  // 0: also selects all of it
PELTA_EXPORT void EditGetEditText(CWnd* ctrl, CString* out);
PELTA_EXPORT int EditGetTextLength(CWnd* ctrl);
PELTA_EXPORT int EditMultiAutoReturnLine(CWnd* ctrl, int flag);  // 1: a line break wherever a line is shown to end

// Masked and number fields.
PELTA_EXPORT void EditGetFormalText(CWnd* ctrl, CString* out, int useMask);
PELTA_EXPORT void EditGetFormalTextContainSpace(CWnd* ctrl, CString* out, int useMask);
PELTA_EXPORT void EditSetNumber(CWnd* ctrl, const char* number);
PELTA_EXPORT double EditGetNumber(CWnd* ctrl);
PELTA_EXPORT void EditGetNumberString(CWnd* ctrl, CString* out);     // 1234.56
PELTA_EXPORT void EditGetNumberPowString(CWnd* ctrl, CString* out);  // 123456

// What the spin buttons and the arrow keys count by, and how far; at first by 1, not below 0.
PELTA_EXPORT CWnd* EditSetSpinUpValue(CWnd* ctrl, double step, double upper);
PELTA_EXPORT CWnd* EditSetSpinDnValue(CWnd* ctrl, double step, double lower);
PELTA_EXPORT void EditSetSpinChange(CWnd* ctrl, int, double, int, int);  // does nothing
