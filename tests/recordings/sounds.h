#pragma once

#include <cstdint>
#include <string>

// A WAV file of so many bytes of sound, two bytes for each of 8000 samples a second.
inline std::string Sound(std::uint32_t length, std::uint32_t bytesPerSecond = 16'000, const std::string& before = "") {
    const auto number = [](std::uint32_t value, int width) {
        std::string bytes;
        for (int i = 0; i < width; ++i) bytes += static_cast<char>(value >> 8 * i);
        return bytes;
    };
    const std::string format = "fmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) + number(bytesPerSecond, 4) +
                               number(2, 2) + number(16, 2);
    const std::string body = "WAVE" + before + format + "data" + number(length, 4) + std::string(length, '\x11');
    return "RIFF" + number(static_cast<std::uint32_t>(body.size()), 4) + body;
}
