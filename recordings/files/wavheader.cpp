#include "recordings/files/wavheader.h"

#include <algorithm>
#include <cstdint>

namespace {

std::size_t NumberAt(std::string_view bytes, std::size_t offset) {
    std::uint32_t number = 0;
    for (std::size_t i = 4; i-- > 0;) number = number << 8 | static_cast<unsigned char>(bytes[offset + i]);
    return number;
}

}  // namespace

std::optional<WavHeader> ReadWavHeader(std::string_view file, std::size_t fileSize) {
    constexpr std::size_t first = 12, chunkHead = 8, formatLength = 16, bytesPerSecondIn = 8;
    constexpr std::size_t streamed = 0xFFFFFFFF;  // its length wasn't known when it began
    if (file.size() < first || file.substr(0, 4) != "RIFF" || file.substr(8, 4) != "WAVE") return std::nullopt;
    std::size_t bytesPerSecond = 0;
    for (std::size_t chunk = first; chunk + chunkHead <= file.size();) {
        const std::string_view name = file.substr(chunk, 4);
        const std::size_t length = NumberAt(file, chunk + 4), data = chunk + chunkHead;
        if (name == "fmt " && data + formatLength <= file.size()) bytesPerSecond = NumberAt(file, data + bytesPerSecondIn);
        if (name == "data") {
            if (bytesPerSecond == 0) return std::nullopt;
            const std::size_t rest = fileSize - std::min(data, fileSize);
            const std::size_t told = length == 0 || length == streamed ? rest : length, there = std::min(told, rest);
            return WavHeader{static_cast<int>(there * 1000 / bytesPerSecond), there == told && (there > 0 || length == 0)};
        }
        chunk = data + length + length % 2;
    }
    return std::nullopt;
}
