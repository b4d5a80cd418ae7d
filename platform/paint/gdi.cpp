/*
 * Creates the pens, brushes and fonts that drawing code selects. Each creation fills a new shared
 * object and only then replaces m_hObject, so a refused request leaves the former object in place.
 * The convenience forms fill in a description and pass it to the matching indirect form.
 */
#include "platform/paint/gdi.h"

#include "platform/inside/paint/FontFace.h"
#include "platform/inside/paint/objects.h"
#include "platform/window/CWnd.h"

#include <cstring>

BOOL CGdiObject::DeleteObject() {
    const BOOL had = m_hObject != nullptr;
    // Only this holder lets go; the object itself lasts until its last holder does.
    m_hObject.reset();
    return had;
}

BOOL CPen::CreatePen(int style, int width, COLORREF colour) {
    return CreatePenIndirect({.lopnStyle = static_cast<UINT>(style), .lopnWidth = {width, 0}, .lopnColor = colour});
}

BOOL CPen::CreatePenIndirect(const LOGPEN& pen) {
    auto object = std::make_shared<PenObject>();
    object->pen = pen;
    m_hObject = std::move(object);
    return TRUE;
}

BOOL CBrush::CreateSolidBrush(COLORREF colour) {
    return CreateBrushIndirect({.lbStyle = BS_SOLID, .lbColor = colour});
}

BOOL CBrush::CreatePatternBrush(const CBitmap& pattern) {
    const QImage* picture = PictureOf(&pattern);
    if (!picture) return FALSE;
    auto object = std::make_shared<BrushObject>();
    object->brush.lbStyle = BS_PATTERN;
    object->pattern = *picture;
    m_hObject = std::move(object);
    return TRUE;
}

BOOL CBrush::CreateBrushIndirect(const LOGBRUSH& brush) {
    // A pattern needs a picture, which this structure doesn't carry; CreatePatternBrush makes
    // those.
    if (brush.lbStyle != BS_SOLID && brush.lbStyle != BS_NULL) return FALSE;
    auto object = std::make_shared<BrushObject>();
    object->brush = brush;
    m_hObject = std::move(object);
    return TRUE;
}

BOOL CFont::CreateFontIndirect(const LOGFONT& font) {
    auto object = std::make_shared<FontObject>();
    object->font = font;
    // A name that fills the whole array is cut to 31 characters, so it has an end before the face
    // is looked up.
    object->font.lfFaceName[LF_FACESIZE - 1] = 0;
    object->face = &FontFace::For(object->font);
    m_hObject = std::move(object);
    return TRUE;
}

BOOL CFont::CreatePointFont(int tenthsOfPoint, const char* face) {
    LOGFONT font;
    // 720 is 72 points per inch times ten: 90 tenths at 96 dpi give 12, negated to measure the
    // characters.
    font.lfHeight = -MulDiv(tenthsOfPoint, GetScreenDpi(), 720);
    font.lfWeight = FW_NORMAL;
    font.lfCharSet = DEFAULT_CHARSET;
    if (face && std::strlen(face) < LF_FACESIZE) std::strcpy(font.lfFaceName, face);
    return CreateFontIndirect(font);
}

BOOL CFont::GetLogFont(LOGFONT* font) const {
    const auto* object = ObjectOf<FontObject>(this);
    if (object) *font = object->font;
    return object != nullptr;
}
