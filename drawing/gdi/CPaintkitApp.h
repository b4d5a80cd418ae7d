#pragma once

#include "drawing/gdi/CColorInfoMng.h"
#include "drawing/gdi/CESThreadDraw.h"
#include "drawing/gdi/FolderListings.h"
#include "drawing/gdi/FontKey.h"
#include "drawing/gdi/SharedObjects.h"

// A solid brush by its colour, a pattern by its file.
struct BrushKey {
    CString file;
    COLORREF colour = 0;
    bool operator==(const BrushKey&) const = default;
};

struct PenKey {
    int style, width;
    COLORREF colour;
    bool operator==(const PenKey&) const = default;
};

// What Paintkit keeps for its process.
struct CPaintkitApp {
    static CPaintkitApp& App();

    CColorInfoMng colours;
    FolderListings imageFolders;
    SharedObjects<CBitmap, CString> bitmaps;
    SharedObjects<CBrush, BrushKey> brushes;
    SharedObjects<CFont, FontKey> fonts;
    SharedObjects<CPen, PenKey> pens;
    CESThreadDraw drawThread;
};
