#pragma once

#include "platform/export.h"
#include "platform/window/CWnd.h"

// Labels. A label comes without a window: it gets one by subclassing a dialog item.

constexpr UINT WM_LABEL_CLICKED = 0x9652;  // to the owner, besides STN_CLICKED to the parent. wParam: the label's id

enum LabelBorder { NoLabelBorder = 0, LineLabelBorder = 3 };

PELTA_EXPORT CWnd* CreateCaptionkitCtrl(CWnd* owner);
PELTA_EXPORT int DestroyCaptionkitCtrl(CWnd* label);

PELTA_EXPORT void LabelSetText(CWnd* label, const char* text, int redraw);
PELTA_EXPORT void LabelGetText(CWnd* label, CString* out);  // exactly what was set
PELTA_EXPORT void LabelSetUsedMultiline(CWnd* label);       // a line for each line end in the text
PELTA_EXPORT void LabelSetAlign(CWnd* label, UINT format);  // DT_...
PELTA_EXPORT void LabelSetBorderStyle(CWnd* label, int style);
PELTA_EXPORT void LabelSetControlFont(CWnd* label, int points, const char* face);  // "": the user's default face
PELTA_EXPORT void LabelSetFontBold(CWnd* label, int bold);
PELTA_EXPORT void LabelSetLabelTextColor(CWnd* label, COLORREF colour, int redraw);
PELTA_EXPORT void LabelSetLabelBackColor(CWnd* label, COLORREF colour, int redraw);
PELTA_EXPORT void LabelSetUseDspFocus(CWnd* label, int show);
