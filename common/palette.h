#pragma once

#include "platform/types.h"

// The colours of Pelta's look, in its windows as in its images. Those that the user's theme changes stand in the colour table.
namespace palette {

constexpr COLORREF blue = RGB(83, 174, 197), ink = RGB(64, 72, 80), line = RGB(204, 204, 204);
constexpr COLORREF green = RGB(38, 145, 84), red = RGB(208, 62, 56);

}  // namespace palette
