#pragma once

#include "platform/text/CString.h"

#include <string>
#include <string_view>

// What the starter and the main program tell each other on the command line, as hexadecimal text.
// The key is the user's own, made at its first use and kept where only the user reads it.
CString EncodeKeyedHex(std::string_view data);
std::string DecodeKeyedHex(std::string_view hex);

CString BytesToHex(std::string_view bytes);  // lower case
std::string HexToBytes(std::string_view hex);
