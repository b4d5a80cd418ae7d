#pragma once

#include "platform/export.h"
#include "platform/paint/gdi.h"

class CWinThread;
class CWnd;

// Bitmaps, brushes, pens and fonts that all windows of the process share. Each one got is given back with the Delete of its kind
// and never deleted otherwise; these answer 0 for what isn't shared. Used by the threads of windows only.

PELTA_EXPORT CBitmap* ESGDIGetBitmap(const char* fileName);  // in the image folder; none when it can't be read
PELTA_EXPORT int ESGDIDeleteBitmap(CBitmap* bitmap);

PELTA_EXPORT CBrush* ESGDIGetBrush(COLORREF colour);
PELTA_EXPORT CBrush* ESGDIGetPtnBrush(const char* fileName);
PELTA_EXPORT int ESGDIDeleteBrush(CBrush* brush);

PELTA_EXPORT CPen* ESGDIGetPen(int style, int width, COLORREF colour);
PELTA_EXPORT int ESGDIDeletePen(CPen* pen);

PELTA_EXPORT CFont* ESGDIGetFont(HWND window, const char* face, int points, int width, int escapement, int orientation, int weight,
                                 BYTE italic, BYTE underline, BYTE strikeOut, BYTE charSet, BYTE outPrecision, BYTE clipPrecision,
                                 BYTE quality, BYTE pitchAndFamily);
PELTA_EXPORT CFont* ESGDIGetNameFont(HWND window, const char* face, int points, int weight);
PELTA_EXPORT CFont* ESGDIGetDefaultFont(HWND window);                              // 9 points, normal
PELTA_EXPORT CFont* ESGDIGetDefaultFontSize(HWND window, CFont* old, int points);  // gives the old one back; larger is bolder
PELTA_EXPORT CFont* ESGDIGetPointFont(const char* face, int tenthsOfPoint, int weight, CDC* dc);
PELTA_EXPORT CFont* ESGDIGetLogFont(const LOGFONT& font);
PELTA_EXPORT CFont* ESGDIGetLogFontSize(const LOGFONT& source, int height, int releaseOld, int adjustWeight);
PELTA_EXPORT CFont* ESGDIGetFontSize(HWND window, CFont* font, int points, int releaseOld, int adjustWeight);
PELTA_EXPORT int ESGDIDeleteFont(CFont* font);
PELTA_EXPORT int ESGDIAddFontRefCnt(CFont* font, int count);
PELTA_EXPORT int ESGDIFontHeightPixel2Dev(HWND window, int points);  // negative, as LOGFONT has it
PELTA_EXPORT int ESGDIFontHeightDev2Pixel(HWND window, int height);

// Colours by the rows of System/ColorInfo.txt. A row that isn't there has its usual colour.
PELTA_EXPORT COLORREF ESGDIGetColor(short row);
PELTA_EXPORT COLORREF ESGDIGetThemeColor(short theme, short row);
PELTA_EXPORT int ESGDIGetColorCount();
PELTA_EXPORT short ESGDISetColorTheme(short theme);  // 0 to 6; the one now in use
PELTA_EXPORT short ESGDIGetColorTheme();
PELTA_EXPORT int ESGDISetColor(short row, COLORREF colour);  // of theme 6, while it is in use
PELTA_EXPORT void ESGDIReadColorInfo();

// A thread that draws table cells into a bitmap.
struct CellBorder {
    RECT rect;
    COLORREF top = CLR_NONE, left = CLR_NONE, right = CLR_NONE, bottom = CLR_NONE;  // CLR_NONE: no line there
    int width = 1;
    bool fill = false;  // when all four are alike
};
struct _tagCellInfo {
    COLORREF textColour = 0;
    COLORREF background = 0xFFFFFF;
    CFont* font = nullptr;
    CString text;
    UINT format = 0;  // of CDC::DrawText
    std::vector<CellBorder> borders;
};
struct CellDrawRequest {
    HWND window = nullptr;  // gets WM_CELLDRAW_DONE
    RECT source;            // what the bitmap covers
    RECT result;            // handed back with it
    std::vector<_tagCellInfo> cells;
};
constexpr UINT WM_CELLDRAW_REQUEST = 0x3452;  // posted to the thread: lParam a new CellDrawRequest, which the thread deletes
constexpr UINT WM_CELLDRAW_DONE = 0x3450;     // posted to the window: a new RECT and a new CBitmap, which the window deletes

PELTA_EXPORT CWinThread* ESThreadDrawStart(CWnd* target);
PELTA_EXPORT int ESLockDrawThread();  // 0: not started
PELTA_EXPORT int ESUnlockDrawThread();
