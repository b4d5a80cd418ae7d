/*
 * Makes a font when it is first asked for and shares it by size and weight afterwards.
 */
#include "uibase/alert/AlertFonts.h"

#include "store/process.h"

CFont* AlertFonts::Font(int points, int weight) const {
    SharedFont& font = m_fonts[{points, weight}];
    // Also tries again if an earlier attempt gave no font.
    if (!font) font.reset(ESGDIGetNameFont(nullptr, GetDefaultFontName(), points, weight));
    return font.get();
}
