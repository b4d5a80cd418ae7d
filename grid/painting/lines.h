#pragma once

#include "platform/paint/CDC.h"

#include <string>
#include <vector>

// The lines of a cell that are shown: those that are not blank, as many as its height has room for.
std::vector<std::string> LinesOf(const std::string& text, bool trimmed);
int ShownLines(int lines, int textHeight, int cellHeight);

// A text that is too wide goes on in a second line.
std::string Wrapped(const CDC& dc, const std::string& text, int width);
