#pragma once

#include <string>

// 130 letters that every program of this user knows and nobody else: made at the first use and kept in the user's own data folder.
const std::string& UserKey();

// A key that one program leaves for another program of this user under a name of letters and digits. It can be taken once.
bool LeaveKey(const std::string& name, const std::string& key);
std::string TakeKey(const std::string& name);  // empty: there is none
