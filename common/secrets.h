#pragma once

#include "platform/text/CString.h"

#include <string>
#include <string_view>

// A password as a settings file may keep it: only this user's programs can open it again.
CString SealSecret(std::string_view secret);
std::string OpenSecret(std::string_view sealed);  // empty when it was changed, or sealed by another user
