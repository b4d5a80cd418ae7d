#pragma once

#include "platform/text/CString.h"

#include <string>
#include <string_view>

// What the starter and the main program tell each other on the command line, as hexadecimal text.
// Every text has a key of its own, which only this user's programs can read, and only once. At least 16 bytes; empty: there is no
// key, or it could not be left.
CString EncodeKeyedHex(std::string_view data);
std::string DecodeKeyedHex(std::string_view hex);

CString BytesToHex(std::string_view bytes);  // lower case
std::string HexToBytes(std::string_view hex);
