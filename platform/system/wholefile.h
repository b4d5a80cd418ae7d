#pragma once

#include <sys/types.h>

#include <string>

// Puts a file of this text into its place in one step, once it is on the disk; only its user can read it. False: what was there
// stays.
bool ReplaceFile(const std::string& diskPath, std::string_view text);
// The same for files that have one writer at a time: clears away what a writer that was ended has left.
bool ReplaceFileInTurn(const std::string& diskPath, std::string_view text, mode_t mode);
