#include "grid/painting/GridLook.h"

#include "controls/gdi/Paintkit.h"
#include "grid/painting/colours.h"

void GridLook::TakeTableColours() {
    back = White;
    line = outerLine = ESGDIGetColor(ColourRow::Line);
    fixedLine = GridLook().fixedLine;
    focus = ESGDIGetColor(ColourRow::Focus);
}
