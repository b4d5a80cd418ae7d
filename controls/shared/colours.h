#pragma once

// Rows of the colour table that the fields draw with.
namespace ColourRow {
constexpr short DisabledField = 16, ComboBack = 41, ComboBorder = 43, EditBorder = 55;
}
