#pragma once

#include <string_view>

// The number a text shows, without its thousands separators; 0 when it shows none.
double NumberIn(std::string_view text);
