#pragma once

#include <optional>
#include <string_view>

struct WavHeader {
    int milliseconds = 0;
    bool isWhole = false;  // as long as it says; a streamed one says nothing
};

// From the file's beginning, which a few hundred bytes are enough of. None: it is no WAV file.
std::optional<WavHeader> ReadWavHeader(std::string_view beginning, std::size_t fileSize);
