/*
 * Makes fonts and shares them by their LOGFONT. Each function that hands out a font ends in
 * ESGDIGetLogFont, so equal requests get the same object with one holder more. Points become
 * negative heights by way of the dpi, and some functions make the weight follow the size.
 */
#include "drawing/gdi/CPaintkitApp.h"
#include "drawing/gdi/Paintkit.h"
#include "platform/paint/CDC.h"
#include "platform/window/CDialog.h"
#include "store/process.h"

namespace {

constexpr int normalPoints = 9;
constexpr int weightPerPixel = 50;

auto& Fonts() {
    return CPaintkitApp::App().fonts;
}

void SetFace(LOGFONT& font, const char* face) {
    // A longer name wouldn't fit with its closing zero; the face then stays empty.
    if (std::strlen(face) < LF_FACESIZE) std::strcpy(font.lfFaceName, face);
}

CFont* Resized(LOGFONT font, int height, int adjustWeight) {
    // Must come before lfHeight is overwritten. Heights are negative here: from -12 to -15 is 3
    // pixels larger and adds 150 to the weight, while a smaller font loses weight.
    if (adjustWeight) font.lfWeight += (font.lfHeight - height) * weightPerPixel;
    font.lfHeight = height;
    return ESGDIGetLogFont(font);
}

}  // namespace

CFont* ESGDIGetFont(HWND window, const char* face, int points, int width, int escapement, int orientation, int weight, BYTE italic,
                    BYTE underline, BYTE strikeOut, BYTE charSet, BYTE outPrecision, BYTE clipPrecision, BYTE quality,
                    BYTE pitchAndFamily) {
    LOGFONT font{.lfHeight = ESGDIFontHeightPixel2Dev(window, points),
                 .lfWidth = width,
                 .lfEscapement = escapement,
                 .lfOrientation = orientation,
                 .lfWeight = weight,
                 .lfItalic = italic,
                 .lfUnderline = underline,
                 .lfStrikeOut = strikeOut,
                 .lfCharSet = charSet,
                 .lfOutPrecision = outPrecision,
                 .lfClipPrecision = clipPrecision,
                 .lfQuality = quality,
                 .lfPitchAndFamily = pitchAndFamily};
    const CString& defaultFace = GetDefaultFontName();
    // A face that merely begins with the default font's name is cut down to that name.
    SetFace(font, std::string_view(face).starts_with(defaultFace.Text()) ? defaultFace.GetString() : face);
    return ESGDIGetLogFont(font);
}

CFont* ESGDIGetNameFont(HWND window, const char* face, int points, int weight) {
    return ESGDIGetFont(window, face, points, 0, 0, 0, weight, 0, 0, 0, DEFAULT_CHARSET, 0, 0, 0, 0);
}

CFont* ESGDIGetDefaultFont(HWND window) {
    return ESGDIGetNameFont(window, GetDefaultFontName(), normalPoints, FW_NORMAL);
}

CFont* ESGDIGetDefaultFontSize(HWND window, CFont* old, int points) {
    // If this was the last holder, the font is deleted here, so the caller must use only the one
    // returned.
    ESGDIDeleteFont(old);
    // At 96 dpi, 9 points are -12 and 12 points -16: 4 pixels larger, so the weight is 400 + 200 =
    // 600.
    const int larger = ESGDIFontHeightPixel2Dev(window, normalPoints) - ESGDIFontHeightPixel2Dev(window, points);
    return ESGDIGetNameFont(window, GetDefaultFontName(), points, FW_NORMAL + larger * weightPerPixel);
}

CFont* ESGDIGetPointFont(const char* face, int tenthsOfPoint, int weight, CDC* dc) {
    const int dpi = dc ? dc->GetDeviceCaps(LOGPIXELSY) : GetScreenDpi();
    // 720 is 72 points to the inch, in tenths: 90 tenths at 96 dpi give -12. The height comes out
    // negative even for a negative size.
    LOGFONT font{.lfHeight = -std::abs(dpi * tenthsOfPoint / 720), .lfWeight = weight, .lfCharSet = DEFAULT_CHARSET};
    SetFace(font, face);
    return ESGDIGetLogFont(font);
}

CFont* ESGDIGetLogFont(const LOGFONT& font) {
    return Fonts().Get(FontKey(font), [&](CFont& made) { return made.CreateFontIndirect(font); });
}

CFont* ESGDIGetLogFontSize(const LOGFONT& source, int height, int releaseOld, int adjustWeight) {
    // Copied first, so that the new font doesn't depend on source outliving the release.
    const LOGFONT font = source;
    // Released by its looks, as there is no pointer: the LOGFONT must equal the one the font was
    // got with.
    if (releaseOld) Fonts().Release(FontKey(font));
    return Resized(font, height, adjustWeight);
}

CFont* ESGDIGetFontSize(HWND window, CFont* font, int points, int releaseOld, int adjustWeight) {
    LOGFONT old;
    // Read before the release, which may delete the font. The font must not be null.
    font->GetLogFont(&old);
    if (releaseOld) ESGDIDeleteFont(font);
    return Resized(old, ESGDIFontHeightPixel2Dev(window, points), adjustWeight);
}

int ESGDIDeleteFont(CFont* font) {
    return Fonts().Release(font);
}

int ESGDIAddFontRefCnt(CFont* font, int count) {
    // A negative count lowers the number of holders but deletes nothing, even at 0; only a release
    // does.
    return Fonts().AddHolders(font, count);
}

int ESGDIFontHeightPixel2Dev(HWND window, int points) {
    // MulDiv rounds to the nearest: 10 points at 96 dpi are 13.33, so -13, which
    // ESGDIFontHeightDev2Pixel turns back into 10.
    return -MulDiv(points, GetLetterDpi(window), 72);
}

int ESGDIFontHeightDev2Pixel(HWND window, int height) {
    return -MulDiv(height, 72, GetLetterDpi(window));
}
