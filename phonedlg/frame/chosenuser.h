#pragma once

#include "platform/text/CString.h"

#include <optional>

// For whom a phone window opens: with several lines the user chooses one, or none.
std::optional<CString> ChooseUser();
