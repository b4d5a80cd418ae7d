#pragma once

#include <string>
#include <string_view>

// The system's texts are CP949: ASCII, and double-byte characters whose first byte is 0x81 to 0xFE.
std::string Utf8FromCp949(std::string_view text);
std::u16string Utf16FromCp949(std::string_view text);
std::string Cp949FromUtf8(std::string_view text);  // a character that the code page lacks becomes '?'

bool IsLeadByte(char byte);
// Bytes of the character at the position: 1 or 2, never past the end.
int CharacterLength(std::string_view text, std::size_t position);
// The longest whole characters that fit into the given number of bytes.
std::string_view WholeCharacters(std::string_view text, std::size_t bytes);
// Whether the position lies between the two bytes of a character.
bool SplitsCharacter(std::string_view text, std::size_t position);
