#pragma once

#include "platform/types.h"

// Rows of the colour table that the grid draws with.
namespace ColourRow {
constexpr short ButtonBack = 17, ButtonOuterLight = 19, ButtonOuterDark = 20, ButtonInnerLight = 21, ButtonInnerDark = 22;
constexpr short DisabledBack = 29, DisabledText = 30, DisabledShadow = 31, DisabledOuter = 32, DisabledInnerDark = 33,
                DisabledInnerLight = 34;
constexpr short CellText = 64, HeadBack = 65, Focus = 67, Line = 68, FirstBand = 78, SecondBand = 79;
}  // namespace ColourRow

constexpr COLORREF DisabledCell = 0xE4E4E4;
constexpr COLORREF Red = 0x1618DB, Blue = 0xC5130C, Black = 0x000000, White = 0xFFFFFF;
constexpr COLORREF FlatButtonHover = 0xC5AE53, FlatButtonEdge = 0xCCCCCC;
