#pragma once

#include <string>
#include <string_view>

// A short text packed for a settings file: its length as four digits, then codes of 9 bits (a byte) or 26 (a repetition and a
// byte).
std::string LzCompress(std::string_view data);  // up to 9999 bytes
std::string LzExpand(std::string_view packed);  // shorter than announced when it is damaged
