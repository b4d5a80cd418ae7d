#pragma once

#include "common/palette.h"

// What a call does and that a message came, wherever it is shown: readable on white, as white is on them.
namespace palette {

constexpr COLORREF ringing = RGB(178, 92, 0), talking = RGB(22, 116, 148), missed = red, message = RGB(34, 91, 120);

}  // namespace palette
