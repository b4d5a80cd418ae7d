/*
 * Packs text as LZ77 does: each code either gives one byte as it is, or points back into the last
 * 4096 bytes, says how many to repeat and adds one byte. LzCompress slides a window over what it
 * has written and lets FindLongestMatch look there for the bytes that come next. LzExpand rebuilds
 * the same window from its own output. So both sides must start from 4096 zero bytes and agree on
 * the sizes below; changing one of these makes texts that were packed before unreadable.
 */
#include "common/packer.h"

#include "common/fields.h"

#include <algorithm>
#include <array>

namespace {

// 12 bits hold the positions 0 to 4095, and 5 bits hold lengths up to 31, one less than the
// look-ahead has.
constexpr std::size_t windowSize = 4096;
constexpr std::size_t headSize = 4;
constexpr int positionBits = 12, lengthBits = 5;

using LookAhead = std::array<char, 32>;

class BitWriter {
public:
    explicit BitWriter(std::string& bytes) : m_bytes(bytes) {}

    // Highest bit first, as BitReader takes them: Write(5, 3) on a fresh byte leaves 10100000.
    void Write(unsigned value, int bits) {
        while (bits-- > 0) {
            if (m_free == 0) {
                m_bytes += '\0';
                m_free = 8;
            }
            --m_free;
            m_bytes.back() = static_cast<char>(m_bytes.back() | ((value >> bits & 1) << m_free));
        }
    }

private:
    std::string& m_bytes;
    // Bits still unused in the last byte. It starts at 0, so the first bit opens a new byte and
    // leaves the length at the start alone.
    int m_free = 0;
};

class BitReader {
public:
    explicit BitReader(std::string_view bytes) : m_bytes(bytes) {}

    // To be asked before Read, which doesn't check the end itself.
    bool Has(int bits) const { return m_position + static_cast<std::size_t>(bits) <= m_bytes.size() * 8; }
    unsigned Read(int bits) {
        unsigned value = 0;
        for (; bits > 0; --bits, ++m_position) value = value << 1 | (m_bytes[m_position / 8] >> (7 - m_position % 8) & 1);
        return value;
    }

private:
    std::string_view m_bytes;
    std::size_t m_position = 0;
};

struct Match {
    std::size_t position = 0;
    std::size_t length = 0;
};

// Among equally long matches the first position wins. The last byte ahead is left out, so a match
// has at most 31 bytes and there is still one to write after it.
Match FindLongestMatch(const std::string& window, const LookAhead& ahead) {
    Match best;
    for (std::size_t position = 0; position < window.size(); ++position) {
        const auto end =
            std::mismatch(ahead.begin(), ahead.end() - 1, window.begin() + static_cast<long>(position), window.end()).first;
        const auto length = static_cast<std::size_t>(end - ahead.begin());
        if (length > best.length) best = {position, length};
    }
    return best;
}

unsigned AsByte(char character) {
    return static_cast<unsigned char>(character);
}

}  // namespace

std::string LzCompress(std::string_view data) {
    std::string packed(headSize, '0');
    SetIntField(packed.data(), static_cast<int>(data.size()), headSize);
    BitWriter writer(packed);

    std::string window(windowSize, '\0');
    LookAhead ahead{};
    std::size_t taken = data.copy(ahead.data(), ahead.size());
    // "aaaa" takes three codes: the byte a; position 4095, length 1 and an a; position 4093,
    // length 1 and a byte from behind the end. That makes five bytes, of which the reader keeps
    // four.
    for (std::size_t done = 0; done < data.size();) {
        const Match match = FindLongestMatch(window, ahead);
        writer.Write(match.length > 0, 1);
        if (match.length > 0) {
            writer.Write(static_cast<unsigned>(match.position), positionBits);
            writer.Write(static_cast<unsigned>(match.length), lengthBits);
        }
        writer.Write(AsByte(ahead[match.length]), 8);

        const std::size_t used = match.length + 1;
        // The window keeps its size: as many bytes leave at the front as join at the end.
        window.erase(0, used).append(ahead.data(), used);
        // At the end of the data old bytes stay behind the last ones; the length at the start tells the reader where to stop.
        std::copy(ahead.begin() + static_cast<long>(used), ahead.end(), ahead.begin());
        taken += data.substr(taken).copy(ahead.data() + ahead.size() - used, used);
        done += used;
    }
    return packed;
}

std::string LzExpand(std::string_view packed) {
    if (packed.size() < headSize) return {};
    const int announced = GetIntField(packed.data(), headSize);
    if (announced <= 0) return {};

    const std::size_t end = windowSize + static_cast<std::size_t>(announced);
    std::string history(windowSize, '\0');
    BitReader reader(packed.substr(headSize));
    while (history.size() < end && reader.Has(1)) {
        if (reader.Read(1)) {
            if (!reader.Has(positionBits + lengthBits)) break;
            // Counted from the start of the last 4096 bytes, as the writer's window was before
            // this code. The index stays right while history grows, and lies below its size.
            std::size_t from = history.size() - windowSize + reader.Read(positionBits);
            for (unsigned count = reader.Read(lengthBits); count > 0; --count) history += history[from++];
        }
        if (!reader.Has(8)) break;
        history += static_cast<char>(reader.Read(8));
    }
    // Cuts the zero bytes off the front, and what the last code may have brought beyond the
    // announced length.
    return history.substr(windowSize, static_cast<std::size_t>(announced));
}
