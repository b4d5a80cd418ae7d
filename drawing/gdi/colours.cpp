/*
 * Passes the exported colour functions on to the one colour table of the process, so a theme or
 * custom colour set here holds for all callers. Ranges are checked by the table: a negative row
 * gives 0, an unknown theme selects theme 0.
 */
#include "drawing/gdi/CPaintkitApp.h"
#include "drawing/gdi/Paintkit.h"

namespace {

CColorInfoMng& Colours() {
    return CPaintkitApp::App().colours;
}

}  // namespace

COLORREF ESGDIGetColor(short row) {
    return Colours().Colour(row);
}

COLORREF ESGDIGetThemeColor(short theme, short row) {
    return Colours().Colour(theme, row);
}

int ESGDIGetColorCount() {
    return Colours().Count();
}

short ESGDISetColorTheme(short theme) {
    return static_cast<short>(Colours().SetTheme(theme));
}

short ESGDIGetColorTheme() {
    return static_cast<short>(Colours().Theme());
}

int ESGDISetColor(short row, COLORREF colour) {
    return Colours().SetCustomColour(row, colour);
}

void ESGDIReadColorInfo() {
    Colours().Read();
}
