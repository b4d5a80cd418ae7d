#include "starter/update/ZipArchive.h"

#include "platform/system/paths.h"
#include "platform/text/codepage.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <memory>

namespace {

constexpr std::streamoff endSize = 22, longestComment = 65535, entrySize = 46, headerSize = 30;
constexpr std::uint32_t encrypted = 1, utf8 = 0x800, stored = 0, deflated = 8;

std::uint32_t Number(const std::string& bytes, std::size_t offset, int width) {
    std::uint32_t value = 0;
    for (int i = 0; i < width; ++i) value |= static_cast<std::uint32_t>(static_cast<unsigned char>(bytes[offset + i])) << (8 * i);
    return value;
}

// Empty when the file ends before.
std::string Read(std::ifstream& file, std::streamoff offset, std::streamoff length) {
    std::string bytes(static_cast<std::size_t>(length), '\0');
    file.clear();
    file.seekg(offset);
    return file.read(bytes.data(), length) ? bytes : std::string();
}

// Takes a file's packed bytes apart while they are read.
class Unpacker {
public:
    Unpacker(bool isDeflated, std::uint32_t size)
        : m_isOpen(!isDeflated || inflateInit2(&m_stream, -MAX_WBITS) == Z_OK), m_isDeflated(isDeflated), m_left(size) {}
    ~Unpacker() {
        if (m_isDeflated && m_isOpen) inflateEnd(&m_stream);
    }
    Unpacker(const Unpacker&) = delete;
    Unpacker& operator=(const Unpacker&) = delete;

    bool Write(std::string& packed, std::ofstream& target) {
        if (!m_isDeflated) return m_isOpen && Put(packed.data(), packed.size(), target);
        m_stream.next_in = reinterpret_cast<Bytef*>(packed.data());
        m_stream.avail_in = static_cast<uInt>(packed.size());
        do {
            m_stream.next_out = m_plain.data();
            m_stream.avail_out = static_cast<uInt>(m_plain.size());
            const int result = m_isOpen ? inflate(&m_stream, Z_NO_FLUSH) : Z_STREAM_ERROR;
            if (result != Z_OK && result != Z_STREAM_END && result != Z_BUF_ERROR) return false;
            if (!Put(reinterpret_cast<char*>(m_plain.data()), m_plain.size() - m_stream.avail_out, target)) return false;
            if (result == Z_STREAM_END) break;
        } while (m_stream.avail_out == 0);
        return true;
    }

    bool IsWhole(std::uint32_t checksum) const { return m_left == 0 && m_checksum == checksum; }

private:
    bool Put(const char* bytes, std::size_t length, std::ofstream& target) {
        if (length > m_left) return false;
        m_left -= length;
        m_checksum = crc32_z(m_checksum, reinterpret_cast<const Bytef*>(bytes), length);
        return static_cast<bool>(target.write(bytes, static_cast<std::streamsize>(length)));
    }

    z_stream m_stream{};
    bool m_isOpen, m_isDeflated;
    std::array<Bytef, 65536> m_plain;
    std::size_t m_left;  // of the size that the archive tells
    uLong m_checksum = crc32(0, nullptr, 0);
};

}  // namespace

ZipArchive::ZipArchive(const std::string& diskPath) : m_path(diskPath), m_entry(FindFirstEntry()) {}

std::optional<ZipArchive::Entry> ZipArchive::FindFirstEntry() const {
    std::ifstream file(m_path, std::ios::binary | std::ios::ate);
    const std::streamoff size = file.tellg();
    if (size < endSize) return {};
    const std::string tail =
        Read(file, std::max<std::streamoff>(0, size - endSize - longestComment), std::min(size, endSize + longestComment));
    const std::size_t end = tail.rfind("PK\x05\x06", tail.size() - endSize);
    if (end == std::string::npos) return {};

    std::streamoff place = Number(tail, end + 16, 4);
    for (std::uint32_t left = Number(tail, end + 10, 2); left > 0; --left) {
        const std::string entry = Read(file, place, entrySize);
        if (!entry.starts_with("PK\x01\x02")) return {};
        const std::string name = Read(file, place + entrySize, Number(entry, 28, 2));
        place += entrySize + Number(entry, 28, 2) + Number(entry, 30, 2) + Number(entry, 32, 2);
        if (name.ends_with('/')) continue;
        const std::uint32_t flags = Number(entry, 8, 2);
        if (flags & encrypted) return {};
        return Entry{flags & utf8 ? PathText(name) : CString(name),
                     Number(entry, 10, 2),
                     Number(entry, 16, 4),
                     Number(entry, 20, 4),
                     Number(entry, 24, 4),
                     Number(entry, 42, 4)};
    }
    return {};
}

bool ZipArchive::ExtractFirstEntry(const std::string& diskPath) const {
    if (!m_entry || (m_entry->method != stored && m_entry->method != deflated)) return false;
    std::ifstream file(m_path, std::ios::binary);
    const std::string header = Read(file, m_entry->header, headerSize);
    if (!header.starts_with("PK\x03\x04")) return false;
    file.seekg(m_entry->header + headerSize + Number(header, 26, 2) + Number(header, 28, 2));

    std::ofstream target(diskPath, std::ios::binary | std::ios::trunc);
    const auto unpacker = std::make_unique<Unpacker>(m_entry->method == deflated, m_entry->size);
    std::string packed;
    for (std::uint32_t left = m_entry->packedSize; left > 0; left -= static_cast<std::uint32_t>(packed.size())) {
        packed.resize(std::min<std::uint32_t>(left, 65536));
        if (!file.read(packed.data(), static_cast<std::streamsize>(packed.size()))) return false;
        if (!unpacker->Write(packed, target)) return false;
    }
    target.close();
    return target && unpacker->IsWhole(m_entry->checksum);
}
