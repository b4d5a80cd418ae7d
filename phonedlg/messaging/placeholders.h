#pragma once

#include "platform/window/CWnd.h"

#include <span>

// Words that stand in a text for a value of each recipient. The server puts the values in.
struct Placeholder {
    const char* word;
    const char* meaning;
};
std::span<const Placeholder> Placeholders();

// A menu of them at the pointer; the chosen one goes to the caret of the field.
void OfferPlaceholders(CWnd& window, CWnd& field);
