#pragma once

#include "platform/paint/gdi.h"

class CWnd;
struct DrawingState;

constexpr UINT DT_TOP = 0x0000, DT_LEFT = 0x0000, DT_CENTER = 0x0001, DT_RIGHT = 0x0002, DT_VCENTER = 0x0004, DT_BOTTOM = 0x0008,
               DT_WORDBREAK = 0x0010, DT_SINGLELINE = 0x0020, DT_EXPANDTABS = 0x0040, DT_NOCLIP = 0x0100,
               DT_EXTERNALLEADING = 0x0200, DT_CALCRECT = 0x0400, DT_NOPREFIX = 0x0800, DT_EDITCONTROL = 0x2000,
               DT_END_ELLIPSIS = 0x8000, DT_WORD_ELLIPSIS = 0x40000;
constexpr int TRANSPARENT = 1, OPAQUE = 2;
constexpr DWORD SRCCOPY = 0x00CC0020, SRCAND = 0x008800C6, SRCPAINT = 0x00EE0086, SRCINVERT = 0x00660046, NOTSRCCOPY = 0x00330008;
constexpr int LOGPIXELSX = 88, LOGPIXELSY = 90;

struct TEXTMETRIC {
    int tmHeight = 0;
    int tmAscent = 0;
    int tmDescent = 0;
    int tmInternalLeading = 0;
    int tmExternalLeading = 0;
    int tmAveCharWidth = 0;
    int tmMaxCharWidth = 0;
};

// Draws into a window (at any time, clipped to what of it can be seen) or, as a memory context, into the bitmap selected into it.
// A selected object must outlive its selection or be selected out; drawing with none of a kind uses a black pen, a white brush and
// the system's font.
class CDC {
public:
    CDC();
    virtual ~CDC();
    CDC(const CDC&) = delete;
    CDC& operator=(const CDC&) = delete;

    BOOL CreateCompatibleDC(const CDC* like);  // a memory context
    BOOL DeleteDC();
    bool IsOpen() const { return m_state != nullptr; }

    CPen* SelectObject(CPen* pen);
    CBrush* SelectObject(CBrush* brush);
    CFont* SelectObject(CFont* font);
    CBitmap* SelectObject(CBitmap* bitmap);
    int SaveDC();
    BOOL RestoreDC(int saved);

    COLORREF SetTextColor(COLORREF colour);
    COLORREF GetTextColor() const;
    COLORREF SetBkColor(COLORREF colour);
    int SetBkMode(int mode);
    CPoint SetViewportOrg(int x, int y);
    CPoint GetViewportOrg() const;
    int GetDeviceCaps(int what) const;

    CRect GetClipBox() const;
    bool RectVisible(const RECT& rect) const;                    // whether any of it can be drawn
    void SelectClipRgn(const CRgn* region, int how = RGN_COPY);  // none: no clip of its own
    void IntersectClipRect(const RECT& rect);
    void ExcludeClipRect(const RECT& rect);

    CPoint MoveTo(int x, int y);
    CPoint MoveTo(POINT point) { return MoveTo(point.x, point.y); }
    void LineTo(int x, int y);  // without its last point
    void LineTo(POINT point) { LineTo(point.x, point.y); }
    void Polyline(const POINT* points, int count);
    void Polygon(const POINT* points, int count);
    void Rectangle(const RECT& rect);
    void Ellipse(const RECT& rect);
    void SetPixel(int x, int y, COLORREF colour);
    COLORREF GetPixel(int x, int y) const;

    void FillRect(const RECT& rect, const CBrush* brush);
    void FillSolidRect(const RECT& rect, COLORREF colour);
    void FrameRect(const RECT& rect, const CBrush* brush);
    void FillRgn(const CRgn* region, const CBrush* brush);
    void FrameRgn(const CRgn* region, const CBrush* brush, int width, int height);  // inside its edge
    void Draw3dRect(const RECT& rect, COLORREF topLeft, COLORREF bottomRight);
    void DrawFocusRect(const RECT& rect);  // drawn twice, it vanishes

    void BitBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, DWORD operation = SRCCOPY);
    void StretchBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                    int sourceHeight, DWORD operation = SRCCOPY);
    void TransparentBlt(int x, int y, int width, int height, const CDC* source, int sourceX, int sourceY, int sourceWidth,
                        int sourceHeight, COLORREF transparent);

    void TextOut(int x, int y, const CString& text);
    int DrawText(const CString& text, RECT* rect, UINT format);  // the height of the text; DT_CALCRECT fits the rectangle
    CSize GetTextExtent(const CString& text) const;
    TEXTMETRIC GetTextMetrics() const;

protected:
    friend struct DrawingAccess;
    std::unique_ptr<DrawingState> m_state;
};

// A window's client area, whenever the window wants to draw.
class CClientDC : public CDC {
public:
    explicit CClientDC(CWnd* window);  // none: the screen, for measuring
};

// The whole window, frame included.
class CWindowDC : public CDC {
public:
    explicit CWindowDC(CWnd* window);
};

// In WM_PAINT: clipped to what is invalid, which is valid afterwards; the background is erased first.
class CPaintDC : public CDC {
public:
    explicit CPaintDC(CWnd* window);
    CRect m_rcPaint;
};
