#pragma once

// Rows of the colour table that the fields draw with.
enum FieldColour : short { DisabledFieldColour = 16, ComboBackColour = 41, ComboBorderColour = 43, EditBorderColour = 55 };
