#include "grid/painting/GridLook.h"

#include "drawing/gdi/Paintkit.h"
#include "grid/painting/colours.h"

void GridLook::TakeTableColours() {
    back = white;
    line = outerLine = ESGDIGetColor(LineColour);
    fixedLine = GridLook().fixedLine;
    focus = ESGDIGetColor(FocusBack);
}
