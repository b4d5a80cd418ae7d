#pragma once

#include <string>

// 130 letters that every program of this user knows and nobody else: made at the first use and kept in the user's own data folder.
const std::string& UserKey();
