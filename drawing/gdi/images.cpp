/*
 * Hands out shared bitmaps, brushes and pens. Each getter passes the store a key and a function
 * that makes the object, which runs only when no entry has that key. Giving an object back takes
 * one holder away, and the last one deletes it.
 */
#include "drawing/gdi/CPaintkitApp.h"
#include "drawing/gdi/Paintkit.h"
#include "store/paths.h"

namespace {

BOOL LoadImageFile(CBitmap& bitmap, const char* fileName) {
    CString path;
    ESPATHGetMakeImageFilePath(path, fileName);
    const CString file = CPaintkitApp::App().imageFolders.Find(path);
    return !file.IsEmpty() && bitmap.LoadFile(file);
}

}  // namespace

CBitmap* ESGDIGetBitmap(const char* fileName) {
    // The key is in small letters, so names that differ only in case share one bitmap. A failed
    // load isn't kept, and the next call tries again.
    return CPaintkitApp::App().bitmaps.Get(CString(fileName).MakeLower(),
                                           [=](CBitmap& bitmap) { return LoadImageFile(bitmap, fileName); });
}

int ESGDIDeleteBitmap(CBitmap* bitmap) {
    return CPaintkitApp::App().bitmaps.Release(bitmap);
}

CBrush* ESGDIGetBrush(COLORREF colour) {
    return CPaintkitApp::App().brushes.Get({.file = {}, .colour = colour},
                                           [=](CBrush& brush) { return brush.CreateSolidBrush(colour); });
}

// A file that can't be read gives a brush that paints nothing.
CBrush* ESGDIGetPtnBrush(const char* fileName) {
    return CPaintkitApp::App().brushes.Get({.file = CString(fileName).MakeLower()}, [=](CBrush& brush) {
        CBitmap pattern;
        if (LoadImageFile(pattern, fileName)) brush.CreatePatternBrush(pattern);
        // True even without a pattern, so the empty brush is kept and the file isn't tried again
        // while the brush has holders.
        return true;
    });
}

int ESGDIDeleteBrush(CBrush* brush) {
    return CPaintkitApp::App().brushes.Release(brush);
}

CPen* ESGDIGetPen(int style, int width, COLORREF colour) {
    return CPaintkitApp::App().pens.Get({style, width, colour}, [=](CPen& pen) { return pen.CreatePen(style, width, colour); });
}

int ESGDIDeletePen(CPen* pen) {
    return CPaintkitApp::App().pens.Release(pen);
}
