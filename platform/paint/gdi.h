#pragma once

#include "platform/geometry.h"
#include "platform/text/CString.h"

#include <memory>
#include <string_view>
#include <vector>

class CDC;

// What a handle stands for lives in the painting layer; holders share it.
struct GdiObject;
using HGDIOBJ = std::shared_ptr<GdiObject>;

class CGdiObject {
public:
    virtual ~CGdiObject() = default;
    const HGDIOBJ& GetSafeHandle() const { return m_hObject; }
    BOOL DeleteObject();

protected:
    friend class CDC;
    HGDIOBJ m_hObject;
};

constexpr int PS_SOLID = 0, PS_DASH = 1, PS_DOT = 2, PS_NULL = 5;
struct LOGPEN {
    UINT lopnStyle = 0;
    POINT lopnWidth;
    COLORREF lopnColor = 0;
};
class CPen : public CGdiObject {
public:
    CPen() = default;
    CPen(int style, int width, COLORREF colour) { CreatePen(style, width, colour); }
    BOOL CreatePen(int style, int width, COLORREF colour);
    BOOL CreatePenIndirect(const LOGPEN& pen);
};

constexpr UINT BS_SOLID = 0, BS_NULL = 1, BS_PATTERN = 3;
struct LOGBRUSH {
    UINT lbStyle = 0;
    COLORREF lbColor = 0;
    std::uintptr_t lbHatch = 0;
};
class CBitmap;
class CBrush : public CGdiObject {
public:
    CBrush() = default;
    explicit CBrush(COLORREF colour) { CreateSolidBrush(colour); }
    BOOL CreateSolidBrush(COLORREF colour);
    BOOL CreatePatternBrush(const CBitmap& pattern);
    BOOL CreateBrushIndirect(const LOGBRUSH& brush);
};

constexpr int FW_NORMAL = 400, FW_SEMIBOLD = 600, FW_BOLD = 700;
constexpr BYTE DEFAULT_CHARSET = 1, HANGUL_CHARSET = 129;
constexpr int LF_FACESIZE = 32;
struct LOGFONT {
    LONG lfHeight = 0;  // negative: of the characters; positive: of the line
    LONG lfWidth = 0;
    LONG lfEscapement = 0;
    LONG lfOrientation = 0;
    LONG lfWeight = 0;
    BYTE lfItalic = 0;
    BYTE lfUnderline = 0;
    BYTE lfStrikeOut = 0;
    BYTE lfCharSet = 0;
    BYTE lfOutPrecision = 0;
    BYTE lfClipPrecision = 0;
    BYTE lfQuality = 0;
    BYTE lfPitchAndFamily = 0;
    char lfFaceName[LF_FACESIZE] = {};
};
class CFont : public CGdiObject {
public:
    BOOL CreateFontIndirect(const LOGFONT& font);
    BOOL CreatePointFont(int tenthsOfPoint, const char* face);
    BOOL GetLogFont(LOGFONT* font) const;
};

struct BITMAP {
    int bmWidth = 0;
    int bmHeight = 0;
};
struct PictureFrame;
class CBitmap : public CGdiObject {
public:
    // A BMP, PNG, JPEG or GIF, whatever its name says; FALSE: it is none. With a room: as large as fits into it, in proportion.
    // A picture keeps its alpha: BitBlt and StretchBlt blend it with what is there.
    BOOL LoadFile(const char* path, CSize room = {});
    BOOL LoadMemory(std::string_view contents);
    // All that an animated GIF shows, in turn; a still picture has one frame. Empty: it can't be read.
    static std::vector<PictureFrame> LoadFrames(const char* path);
    BOOL SaveFile(const char* path) const;  // the kind by the name's ending
    BOOL CreateCompatibleBitmap(const CDC* dc, int width, int height);
    BOOL GetBitmap(BITMAP* bitmap) const;
};

struct PictureFrame {
    CBitmap picture;
    int milliseconds;  // that it stays
};

constexpr int RGN_AND = 1, RGN_OR = 2, RGN_XOR = 3, RGN_DIFF = 4, RGN_COPY = 5;
class CRgn : public CGdiObject {
public:
    BOOL CreateRectRgn(int left, int top, int right, int bottom);
    BOOL CreateRoundRectRgn(int left, int top, int right, int bottom, int ellipseWidth, int ellipseHeight);
    BOOL CreateEllipticRgn(int left, int top, int right, int bottom);
    BOOL CreatePolygonRgn(const POINT* points, int count);
    BOOL CombineRgn(const CRgn* first, const CRgn* second, int how);
    BOOL PtInRegion(int x, int y) const;
};
