#pragma once

#include "common/palette.h"
#include "platform/types.h"

// Rows of the colour table that the grid draws with.
enum ColourRow : short {
    ButtonBack = 17,
    ButtonOuterLight = 19,
    ButtonOuterDark = 20,
    ButtonInnerLight = 21,
    ButtonInnerDark = 22,
    DisabledBack = 29,
    DisabledText = 30,
    DisabledShadow = 31,
    DisabledOuter = 32,
    DisabledInnerDark = 33,
    DisabledInnerLight = 34,
    CellText = 64,
    HeadBack = 65,
    FocusBack = 67,
    LineColour = 68,
    FirstBand = 78,
    SecondBand = 79,
};

constexpr COLORREF disabledCell = 0xE4E4E4, quietText = RGB(112, 120, 128);
constexpr COLORREF red = 0x1618DB, blue = 0xC5130C, black = 0x000000, white = 0xFFFFFF;
constexpr COLORREF flatButtonHover = palette::blue, flatButtonEdge = palette::line;
