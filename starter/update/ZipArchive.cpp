/*
 * Opens a zip archive for reading, settles on its first entry that isn't a folder and unpacks that
 * entry to disk. The constructor makes the choice and keeps the entry's index and name. An empty
 * name stands for every failure there, and extraction checks it before it touches the archive.
 */
#include "starter/update/ZipArchive.h"

#include "platform/text/codepage.h"

#include <zip.h>

#include <algorithm>
#include <fstream>
#include <string_view>
#include <vector>

namespace {

// A '?' counts as the trace of a character that the conversion couldn't express, so a name that
// really has one is refused too.
bool HasUnknown(std::string_view name) {
    return name.find('?') != std::string_view::npos;
}

// Linux tools write UTF-8 without marking it, others the code page. A Korean character has three bytes in UTF-8.
bool IsLikelyUtf8(std::string_view name) {
    // Code page text can have bytes from 0xE0 on as well, so the name must also convert without a
    // '?'.
    return std::ranges::any_of(name, [](unsigned char byte) { return byte >= 0xE0; }) && !HasUnknown(Cp949FromUtf8(name));
}

CString NameOf(zip* archive, std::uint64_t entry) {
    const char* const name = zip_get_name(archive, entry, ZIP_FL_ENC_RAW);
    const char* const strict = zip_get_name(archive, entry, ZIP_FL_ENC_STRICT);  // the same only when it is marked as UTF-8
    if (!name || !strict) return {};
    const bool isUtf8 = std::string_view(name) == strict || IsLikelyUtf8(name);
    const CString text = isUtf8 ? CString(Cp949FromUtf8(name)) : CString(name);
    return HasUnknown(text.Text()) ? CString() : text;
}

}  // namespace

void ZipArchive::Close::operator()(zip* archive) const {
    zip_discard(archive);
}

ZipArchive::ZipArchive(const std::string& diskPath) : m_archive(zip_open(diskPath.c_str(), ZIP_RDONLY, nullptr)) {
    const zip_int64_t entries = m_archive ? zip_get_num_entries(m_archive.get(), 0) : 0;
    for (zip_int64_t entry = 0; entry < entries && m_name.IsEmpty(); ++entry) {
        m_entry = static_cast<std::uint64_t>(entry);
        const CString name = NameOf(m_archive.get(), m_entry);
        // One unusable name ends the search, even a folder's: the entries after it aren't tried.
        if (name.IsEmpty()) return;
        if (name.Text().back() != '/') m_name = name;
    }
}

bool ZipArchive::ExtractFirstEntry(const std::string& diskPath) const {
    zip_stat_t told;
    // The name is empty when the archive couldn't be opened, so this test also keeps a null
    // archive from zip_stat_index.
    if (m_name.IsEmpty() || zip_stat_index(m_archive.get(), m_entry, 0, &told) != 0) return false;
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(zip_fopen_index(m_archive.get(), m_entry, 0), zip_fclose);
    std::ofstream target(diskPath, std::ios::binary | std::ios::trunc);
    std::vector<char> piece(65536);
    zip_uint64_t size = 0;
    // Stays -1 when the entry can't be opened. After the loop, 0 means that the data ended
    // properly, while a read or checksum error leaves -1.
    zip_int64_t length = entry ? 0 : -1;
    while (entry && target && (length = zip_fread(entry.get(), piece.data(), piece.size())) > 0) {
        target.write(piece.data(), length);
        size += static_cast<zip_uint64_t>(length);
    }
    // Closing writes out what is still buffered, so a full disk shows in the stream's state before
    // the result is formed.
    target.close();
    return target && length == 0 && size == told.size;
}
